/*
 * Sends the calls of the class "Promotion" and turns their answers into typed values. Screens go
 * through Show, which keeps one listener for several events, and TellEvent reads each of them.
 * Lists and records are read by SdkCall from the key named in Send, while a few getters use the
 * answer that Send returns at once. The engagement listener is the exception: it is kept for good
 * and hears answers through TellEngagement.
 */
#include "client/platform/publisher/sdk/Promotion.h"

#include "client/platform/publisher/sdk/SdkCall.h"
#include "engine/formats/Hex.h"
#include "engine/values/Unicode.h"

namespace {

using Call = CallOf<"Promotion">;

// The enum's names are in capitals, so "open" has to become "OPEN" before it can match.
void TellEvent(const Promotion::onPromotionView& tell, const JsonTree& answer) {
    tell(ResultOf(answer), FromSdk<PromotionEventType>(ToUpper(answer["promotionEventType"].AsText())));
}

// The listener keeps waiting until all four events have come, each heard once. An event outside
// the list, such as GOBACK, tells it nothing.
void Show(Call call, const Promotion::onPromotionView& listener) {
    call.Hearing({.events = {"OPEN", "CLOSE", "START_PLAYBACK", "FINISH_PLAYBACK"}}).SendReading(listener, TellEvent);
}

// Passes on only what it can name. An unknown type or state is dropped rather than replaced by a
// default, which would look like a real event.
void TellEngagement(const Promotion::onEngagement& tell, const JsonTree& answer) {
    const auto type = FromName<EngagementEventType>(answer["engagementEventType"].AsText());
    const auto state = FromName<EngagementEventState>(answer["engagementEventState"].AsText());
    // The id isn't needed to find a kept listener, yet an answer without one, or with -1, is still
    // ignored here.
    if (type && state && answer["handler"].AsInt(-1) != -1) tell(ResultOf(answer), *type, *state, answer["param"]);
}

}  // namespace

// The text "null", in whatever letter case, becomes empty, so that users need only one test for a
// banner without such data.
void PromotionBannerInfo::OnRead() {
    if (EqualsIgnoringCase(interworkData, "null")) interworkData.clear();
}

// Text that isn't hexadecimal gives false and leaves the code as it was.
bool AppInvitationData::QrCode::Parse(std::string_view digits, QrCode& code) {
    const std::optional<std::string> bytes = FromHex(digits);
    if (bytes) code.bytes = *bytes;
    return bytes.has_value();
}

// The way back from Parse: the bytes "AB" are written as the digits 4142.
std::string AppInvitationData::QrCode::ToString() const { return ToHex(bytes); }

void Promotion::showPromotion(PromotionType promotionType, bool isForced, onPromotionView listener) {
    Show(Call("showPromotion", {{"promotionType", promotionType}, {"isForced", isForced}}), listener);
}

void Promotion::showCustomContents(PromotionCustomType customType, std::string_view contentsKey,
                                   onPromotionView listener) {
    Show(Call("showCustomContents", {{"customType", customType}, {"contentsKey", contentsKey}}), listener);
}

void Promotion::showCustomContentsOnGameWindow(PromotionCustomType customType, std::string_view contentsKey,
                                               onPromotionView listener) {
    Show(Call("showCustomContentsOnGameWindow", {{"customType", customType}, {"contentsKey", contentsKey}}), listener);
}

void Promotion::showNews(std::string_view menu, const std::vector<int32_t>& giftPidList, onPromotionView listener) {
    // An empty list crosses as null, not as an empty array.
    Show(Call("showNews", {{"menu", menu}, {"giftPidList", giftPidList.empty() ? JsonTree() : giftPidList}}), listener);
}

void Promotion::showOfferwall(onPromotionView listener) { Show(Call("showOfferwall"), listener); }
void Promotion::showReview(onPromotionView listener) { Show(Call("showReview"), listener); }

void Promotion::showExit(onPromotionView listener) {
    // Waits for EXIT in place of the two playback events, so it can't share Show.
    Call("showExit").Hearing({.events = {"OPEN", "CLOSE", "EXIT"}}).SendReading(listener, TellEvent);
}

void Promotion::showNativeReview() { Call("showNativeReview").Send(); }

OfferwallState Promotion::getOfferwallState() {
    // Read straight from the call's own answer. Without a native layer the text matches no name,
    // and the state is UNKNOWN.
    const std::string state = ToUpper(Call("getOfferwallState").Send()["offerwallState"].AsText());
    return FromName<OfferwallState>(state).value_or(OfferwallState::UNKNOWN);
}

void Promotion::getViewInfo(PromotionCustomType customType, std::string_view contentsKey,
                            SdkListener<std::vector<PromotionViewInfo>> listener) {
    Call("getViewInfo", {{"customType", customType}, {"contentsKey", contentsKey}}).Send(listener, "viewInfoList");
}

void Promotion::getBadgeInfo(SdkListener<std::vector<PromotionBadgeInfo>> listener) {
    Call("getBadgeInfo").Send(listener, "badgeInfoList");
}

void Promotion::getBannerInfo(PromotionCampaignType campaignType, PromotionBannerType bannerType,
                              onPromotionBannerInfo listener) {
    Call("getBannerInfo", {{"campaignType", campaignType}, {"bannerType", bannerType}})
        .Send(listener, "bannerInfoList");
}

void Promotion::getBannerInfoString(std::string_view campaignType, std::string_view bannerType,
                                    onPromotionBannerInfo listener) {
    // Sends both texts as they are, without checking them against the enums that getBannerInfo
    // takes.
    Call("getBannerInfoString", {{"campaignType", campaignType}, {"bannerType", bannerType}})
        .Send(listener, "bannerInfoList");
}

void Promotion::setAdditionalInfo(std::string_view additionalInfo) {
    Call("setAdditionalInfo", {{"setAdditionalInfo", additionalInfo}}).Send();
}

void Promotion::updatePromotionData() { Call("updatePromotionData").Send(); }

ResultAPI Promotion::setEngagementReady(bool isReady) {
    // The result comes from the immediate answer, so there is no listener to wait for.
    return ResultOf(Call("setEngagementReady", {{"isReady", isReady}}).Send());
}

void Promotion::setEngagementListener(onEngagement listener) {
    // The call is named setEngagementHandler, unlike this method. Kept listeners are found by
    // class and method, so answers must bear that name to be heard.
    Call("setEngagementHandler").Hearing({.isForGood = true}).SendReading(listener, TellEngagement);
}

bool Promotion::processURI(std::string_view uri) {
    // The answer holds its flag under the method's own name.
    return Call("processURI", {{"URI", uri}}).Send()["processURI"].AsFlag();
}

void Promotion::getAppInvitationData(SdkListener<AppInvitationData> listener) {
    Call("getAppInvitationData").Send(listener, "appInvitationData");
}

void Promotion::getAppInvitationSenderInfo(SdkListener<AppInvitationSenderInfo> listener) {
    Call("getAppInvitationSenderInfo").Send(listener, "senderInfo");
}

void Promotion::showUAShare(std::string_view inviteMessage, std::string_view inviteLink, SdkListener<> listener) {
    Call("showUAShare", {{"inviteMessage", inviteMessage}, {"inviteLink", inviteLink}}).Send(listener);
}
