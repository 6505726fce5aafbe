/*
 * Declares the publisher's screens, banners, engagement events and invitations, with the enums and
 * records that cross to the SDK and back. The NAMES lists tie enum values to the texts in answers,
 * and the FIELDS lists say which members of a record take part. Screens report events to an
 * onPromotionView, queries bring records to their listeners, and a few calls answer by return
 * value. Engagement events have one lasting listener, set apart from any single call.
 */
#pragma once

#include "client/platform/publisher/sdk/ResultAPI.h"
#include "engine/formats/JsonTree.h"

// Starts at -1, which puts BANNER at 0, NEWS at 1 and NOTICE at 2. A value inserted in the middle
// would shift those after it.
enum class PromotionType { BANNERLEGACY = -1, BANNER, NEWS, NOTICE };
NAMES(PromotionType, BANNERLEGACY, BANNER, NEWS, NOTICE);
enum class PromotionCustomType { VIEW, BOARD, SPOT, DIRECT };
NAMES(PromotionCustomType, VIEW, BOARD, SPOT, DIRECT);
enum class PromotionEventType { OPEN, CLOSE, START_PLAYBACK, FINISH_PLAYBACK, EXIT, GOBACK };
// Written in capitals because TellEvent raises the answer's text before it looks for the name.
NAMES(PromotionEventType, OPEN, CLOSE, START_PLAYBACK, FINISH_PLAYBACK, EXIT, GOBACK);
enum class PromotionCampaignType { EVENT, NOTICE, ALL, CROSS };
NAMES(PromotionCampaignType, EVENT, NOTICE, ALL, CROSS);
enum class PromotionBannerType { GREAT, SMALL, ROLLING };
NAMES(PromotionBannerType, GREAT, SMALL, ROLLING);
enum class PromotionBadgeTarget { NEWS, NOTICE, CUSTOMVIEW, CUSTOMBOARD };
NAMES(PromotionBadgeTarget, NEWS, NOTICE, CUSTOMVIEW, CUSTOMBOARD);
// UNKNOWN is also what getOfferwallState gives when the answer's text is none of these names.
enum class OfferwallState { ENABLED, DISABLED, UNKNOWN };
NAMES(OfferwallState, ENABLED, DISABLED, UNKNOWN);

enum class EngagementEventType {
    EVENT_TYPE,
    PROMOTION_VIEW,
    OFFERWALL_VIEW,
    // The spelling is part of the match with the SDK's text, so renaming it changes which events
    // are recognised.
    USERACQUISTION,
    COUPON,
    AUTH_LOGIN_VIEW,
    SOCIAL_INQUIRY_VIEW,
    EVENT,
    IAP_UPDATED,
    IAP_PURCHASE,
    IAP_PROMOTE,
    COMPANION,
    SOCIAL_MYINQUIRY_VIEW,
    SOCIAL_PROFILE_VIEW,
    COMMUNITY_VIEW,
    APPUPDATE_DOWNLOADED
};
// TellEngagement finds types by these names. One that stands in the enum but not here would have
// its events dropped.
NAMES(EngagementEventType, EVENT_TYPE, PROMOTION_VIEW, OFFERWALL_VIEW, USERACQUISTION, COUPON, AUTH_LOGIN_VIEW,
      SOCIAL_INQUIRY_VIEW, EVENT, IAP_UPDATED, IAP_PURCHASE, IAP_PROMOTE, COMPANION, SOCIAL_MYINQUIRY_VIEW,
      SOCIAL_PROFILE_VIEW, COMMUNITY_VIEW, APPUPDATE_DOWNLOADED);
enum class EngagementEventState { BEGIN, FINISH, START, END };
// Unlike the events of screens, these are compared without raising the text to capitals first.
NAMES(EngagementEventState, BEGIN, FINISH, START, END);

struct PromotionViewInfo {
    std::string url, postString;

    FIELDS(PromotionViewInfo, url, postString);
};

struct PromotionBadgeInfo {
    // A badge that was never given a target looks like one for CUSTOMBOARD, so the value alone
    // doesn't prove that the answer named it.
    PromotionBadgeTarget target = PromotionBadgeTarget::CUSTOMBOARD;
    std::string contentsKey, badgeType;

    FIELDS(PromotionBadgeInfo, target, contentsKey, badgeType);
};

struct PromotionBannerInfo {
    int32_t pid = 0;
    std::string imageUrl, linkUrl, displayStartDate, displayEndDate;
    // The period is held twice, as texts and as numbers. The numbers are 0 until filled.
    int64_t utcStartDate = 0, utcEndDate = 0;
    std::string typeLink, typeBanner, typeCampaign, interworkData;

    // Needs interworkData to be filled already, since it clears the word "null" from it.
    void OnRead();
    FIELDS(PromotionBannerInfo, pid, imageUrl, linkUrl, displayStartDate, displayEndDate, utcStartDate, utcEndDate,
           typeLink, typeBanner, typeCampaign, interworkData);
};

struct AppInvitationCampaign {
    std::string title, description, imageUrl;
    int32_t order = 0, count = 0, limit = 0;
    // Left as JSON, since no type here fixes its shape; whoever uses it must check what it holds.
    JsonTree item;
    std::string campaignId;

    FIELDS(AppInvitationCampaign, title, description, imageUrl, order, count, limit, item, campaignId);
};

// Has all that a plain campaign has, and a goal with its count besides. Its own list below names
// just the two new fields.
struct AppInvitationCampaignStage : AppInvitationCampaign {
    int32_t goalCount = 0, goalTotal = 0;

    FIELDS(AppInvitationCampaignStage, goalCount, goalTotal);
};

/// How the player invites others, and what he gets for it.
struct AppInvitationData {
    /// Bytes that cross as hexadecimal digits.
    struct QrCode {
        // Raw bytes, not printable text and not the digits; use ToString to get those.
        std::string bytes;

        // Together with ToString this lets the code stand in a FIELDS list like a plain value,
        // though it crosses as text.
        static bool Parse(std::string_view digits, QrCode& code);
        std::string ToString() const;
    };

    QrCode qrcode;
    std::string inviteCommonLink, inviteOrlixmsgLink, inviteFacebookLink, inviteMessage;
    std::vector<AppInvitationCampaign> eachCampaignList;
    // Kept apart from eachCampaignList because its entries carry the goal fields, which would be
    // cut off in a list of the base type.
    std::vector<AppInvitationCampaignStage> stageCampaignList;

    FIELDS(AppInvitationData, qrcode, inviteCommonLink, inviteOrlixmsgLink, inviteFacebookLink, inviteMessage,
           eachCampaignList, stageCampaignList);
};

struct AppInvitationSenderInfo {
    std::string vid;  // of the player whose link has installed this copy; empty for none

    FIELDS(AppInvitationSenderInfo, vid);
};

/// The publisher's own banners, news and invitations.
struct Promotion {
    /// Hears each event of its screen once.
    using onPromotionView = SdkListener<PromotionEventType>;
    using onPromotionBannerInfo = SdkListener<std::vector<PromotionBannerInfo>>;
    using onEngagement = SdkListener<EngagementEventType, EngagementEventState, JsonTree>;

    // Screens

    static void showPromotion(PromotionType promotionType, bool isForced, onPromotionView listener = {});
    // Shares its parameters and events with showCustomContentsOnGameWindow; only the name of the
    // call differs.
    static void showCustomContents(PromotionCustomType customType, std::string_view contentsKey,
                                   onPromotionView listener);
    static void showCustomContentsOnGameWindow(PromotionCustomType customType, std::string_view contentsKey,
                                               onPromotionView listener);
    // An empty giftPidList is sent as null.
    static void showNews(std::string_view menu, const std::vector<int32_t>& giftPidList, onPromotionView listener);
    static void showOfferwall(onPromotionView listener);
    static void showReview(onPromotionView listener);
    // Hears OPEN, CLOSE and EXIT, but no playback events, unlike the other screens.
    static void showExit(onPromotionView listener);
    // Takes no listener, so the game never learns how it ended.
    static void showNativeReview();

    // What they would show

    static OfferwallState getOfferwallState();
    static void getViewInfo(PromotionCustomType customType, std::string_view contentsKey,
                            SdkListener<std::vector<PromotionViewInfo>> listener);
    static void getBadgeInfo(SdkListener<std::vector<PromotionBadgeInfo>> listener);
    // Takes enums, so only listed campaigns and banners can be asked for. The variant below takes
    // free texts, and both bring the same records.
    static void getBannerInfo(PromotionCampaignType campaignType, PromotionBannerType bannerType,
                              onPromotionBannerInfo listener);
    static void getBannerInfoString(std::string_view campaignType, std::string_view bannerType,
                                    onPromotionBannerInfo listener);
    static void setAdditionalInfo(std::string_view additionalInfo);
    // Gives no sign of when it is done.
    static void updatePromotionData();

    // Links that lead into the game

    static ResultAPI setEngagementReady(bool isReady);
    /// Hears every event, until another takes its place.
    static void setEngagementListener(onEngagement listener);
    // Tells its answer at once, as a return value.
    static bool processURI(std::string_view uri);

    // Invitations

    static void getAppInvitationData(SdkListener<AppInvitationData> listener);
    static void getAppInvitationSenderInfo(SdkListener<AppInvitationSenderInfo> listener);
    // The listener hears the bare result, with no data about whom the player invited.
    static void showUAShare(std::string_view inviteMessage, std::string_view inviteLink, SdkListener<> listener);
};
