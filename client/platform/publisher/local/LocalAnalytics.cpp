// Logs and events are taken and dropped: nothing about the player leaves this machine. Only his consent is kept.

#include "client/platform/publisher/local/LocalSdk.h"
#include "client/platform/publisher/sdk/Analytics.h"

namespace {

void SetConsent(LocalCall& call) {
    // All consents are kept as one object with a member for each provider's name. It is read,
    // changed at one name and written back whole, so the settings of other providers survive.
    call.Keep("consent", call.Kept("consent").Set(call["providerName"].AsText(), call["settings"]));
}

void GetConsent(LocalCall& call) { call.Return({{"settings", call.Kept("consent")[call["providerName"].AsText()]}}); }

// Goes depth first and lists a form before its sub-forms: A with the sub-forms B and C adds A, B,
// C. Anything but an object adds nothing and ends its branch, so callers may pass each member
// unchecked.
void Grant(const JsonTree& form, JsonTree& statusList) {
    if (!form.IsObject()) return;
    statusList.Add(JsonTree::Object({{"id", form["id"]}, {"granted", Analytics::CONSENT_GRANTED}}));
    for (const JsonTree& subForm : form["subForms"].Items()) Grant(subForm, statusList);
}

// Nobody is asked: each form that is found counts as granted.
void ShowConsentMode(LocalCall& call) {
    JsonTree statusList = JsonTree::List();
    for (const auto& [name, form] : call["consentMode"].Members()) Grant(form, statusList);
    call.Answer({{"statusList", statusList}});
}

constexpr LocalService::Operation kOperations[] = {
    {"sendAnalyticsLog", [](LocalCall& call) { call.Return({{"sendAnalyticsLog", call["logData"].IsObject()}}); }},
    {"getRemainAnalyticsLogCount", [](LocalCall& call) { call.Return({{"getRemainAnalyticsLogCount", 0}}); }},
    {"sendUserEntryFunnelsLogs"},
    {"setEnableTracker"},
    {"setEnableTrackerWithName"},
    {"sendEvent"},
    {"sendEventWithAttributes"},
    {"sendTutorialComplete"},
    {"sendAdRevenueEvent"},
    {"setConsent", SetConsent},
    {"getConsent", GetConsent},
    {"showConsentModeIfRequire", ShowConsentMode},
    {"showConsentMode", ShowConsentMode},
};
const LocalService kService("Analytics", kOperations, ResultAPI::Code::AnalyticsConsentModeCanceled);

}  // namespace
