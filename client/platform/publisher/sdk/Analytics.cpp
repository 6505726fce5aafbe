/*
 * Turns each call of the game into a named SDK call with JSON arguments. Getters read their value
 * from what Send returns at once, while the consent dialogs pass a listener that gets its answer
 * later. Attributes of an event are gathered in AnalyticsAttributes first and are filtered only
 * when ToJson builds the tree to send.
 */
#include "client/platform/publisher/sdk/Analytics.h"

#include "client/platform/publisher/sdk/SdkCall.h"
#include "engine/values/Numbers.h"
#include "engine/values/Unicode.h"

using Call = CallOf<"Analytics">;

namespace {

// Drops nulls and lists and keeps the rest in order. Of a text, a list and a number, the text and
// the number remain. Only the top level is looked at, so a list inside an object stays.
JsonTree WhatTrackersTake(const OrderedMap<std::string, JsonTree>& attributes) {
    JsonTree taken = JsonTree::Object();
    for (const auto& [key, value] : attributes) {
        if (!value.IsNull() && !value.IsList()) taken.Set(key, value);
    }
    return taken;
}

void AskForConsent(Call call, const std::optional<Analytics::ConsentMode>& consentMode,
                   const Analytics::ConsentModeListener& listener) {
    // Without a consentMode the key is left out altogether, not sent as null.
    if (consentMode) call.With("consentMode", ToSdk(*consentMode));
    call.Send(listener, "statusList");
}

}  // namespace

void AirbridgeSpecific::AddSemanticAttribute(std::string_view key, JsonTree value) {
    if (!key.empty()) SemanticAttributes[key] = std::move(value);
}

JsonTree AirbridgeSpecific::ToJson() const {
    return JsonTree::Object({{"semanticAttributes", WhatTrackersTake(SemanticAttributes)}});
}

// The set is converted here and now, so attributes added to the specific object afterwards don't
// reach the event. "Airbridge" is filed under "airbridge", and a tracker without a name is
// ignored.
void AnalyticsAttributes::AddModuleSpecificAttributes(const IAnalyticsSpecific& specific) {
    const std::string tracker = ToLower(specific.GetTrackerName());
    if (!tracker.empty()) ModuleSpecificAttributes[tracker] = specific.ToJson();
}

void AnalyticsAttributes::AddCustomAttribute(std::string_view key, JsonTree value) {
    if (!key.empty()) CustomAttributes[key] = std::move(value);
}

JsonTree AnalyticsAttributes::ToJson() const {
    JsonTree specific = JsonTree::Object();
    for (const auto& [tracker, set] : ModuleSpecificAttributes) {
        // The map is public and a tracker's ToJson may return anything, so a set that is not an
        // object is left out here.
        if (set.IsObject()) specific.Set(tracker, set);
    }
    return JsonTree::Object(
        {{"moduleSpecificAttributes", specific}, {"customAttributes", WhatTrackersTake(CustomAttributes)}});
}

bool Analytics::sendAnalyticsLog(const JsonTree& logData) {
    return Call("sendAnalyticsLog", {{"logData", logData}}).Send()["sendAnalyticsLog"].AsFlag();
}

uint32_t Analytics::getRemainAnalyticsLogCount() {
    // The SDK's number is read as a signed 64-bit one and held to the range of the result: -1
    // becomes 0, and 5000000000 becomes 4294967295 instead of wrapping round.
    return Saturate<uint32_t>(Call("getRemainAnalyticsLogCount").Send()["getRemainAnalyticsLogCount"].AsInt64());
}

void Analytics::sendUserEntryFunnelsLogs(std::string_view funnelTrack, std::string_view optionTag) {
    Call("sendUserEntryFunnelsLogs", {{"funnelTrack", funnelTrack}, {"optionTag", optionTag}}).Send();
}

void Analytics::setEnableTracker(TrackingType trackingType, bool isEnable) {
    Call("setEnableTracker", {{"trackingType", trackingType}, {"isEnable", isEnable}}).Send();
}

void Analytics::setEnableTracker(std::string_view name, bool isEnable) {
    // The SDK tells the two overloads apart by the method's name, so this one must not be sent as
    // setEnableTracker.
    Call("setEnableTrackerWithName", {{"name", name}, {"isEnable", isEnable}}).Send();
}

void Analytics::sendEvent(std::string_view eventName) { Call("sendEvent", {{"eventName", eventName}}).Send(); }

void Analytics::sendEventWithAttributes(std::string_view eventName, const AnalyticsAttributes& attributes) {
    Call("sendEventWithAttributes", {{"eventName", eventName}, {"attributes", attributes.ToJson()}}).Send();
}

void Analytics::sendTutorialComplete() { Call("sendTutorialComplete").Send(); }

void Analytics::sendAdRevenueEvent(const AnalyticsAdRevenue& analyticsAdRevenue) {
    Call("sendAdRevenueEvent", {{"analyticsAdRevenue", ToSdk(analyticsAdRevenue)}}).Send();
}

void Analytics::setConsent(std::string_view providerName, const ConsentSettings& settings) {
    // The settings travel as JSON text inside the call, not as a tree. getConsent expects the same
    // form and parses it back.
    Call("setConsent", {{"providerName", providerName}, {"settings", JsonTree::From(settings).ToString()}}).Send();
}

std::optional<Analytics::ConsentSettings> Analytics::getConsent(std::string_view providerName) {
    const std::string text = Call("getConsent", {{"providerName", providerName}}).Send()["settings"].AsText();
    JsonTree settings;
    // An empty text skips the parsing and leaves settings without an object, which gives none. A
    // text that can't be parsed gives empty settings instead. One that parses to something other
    // than an object, such as "[]", gives none too.
    if (!text.empty() && !JsonTree::Parse(text, settings)) return ConsentSettings();
    return settings.IsObject() ? std::optional(TextsOf(settings)) : std::nullopt;
}

void Analytics::showConsentModeIfRequire(bool checkCmp, const std::optional<ConsentMode>& consentMode,
                                         ConsentModeListener listener) {
    // checkCmp goes along on every call, whether or not the game has given texts for the dialog.
    AskForConsent(Call("showConsentModeIfRequire", {{"checkCmp", checkCmp}}), consentMode, listener);
}

void Analytics::showConsentMode(const std::optional<ConsentMode>& consentMode, ConsentModeListener listener) {
    AskForConsent(Call("showConsentMode"), consentMode, listener);
}
