// No campaign runs here: the lists are empty, and every screen but the news closes as soon as it has opened.

#include <algorithm>

#include "client/DOduradira/JPlayerDataManager.h"
#include "client/data/player/PlayerData.h"
#include "client/platform/publisher/local/LocalSdk.h"
#include "client/platform/publisher/local/PublisherPage.h"
#include "engine/device/Clipboard.h"
#include "engine/values/Strings.h"

namespace {

constexpr char kInvitation[] = "https://embernest.invalid/invite/";
constexpr size_t kLongestCode = 20;  // of a friend: an F and his number

void Show(LocalCall& call) {
    call.Answer({{"promotionEventType", "OPEN"}});
    call.Answer({{"promotionEventType", "CLOSE"}});
}

void ShowNews(LocalCall& call) {
    call.Answer({{"promotionEventType", "OPEN"}});
    PublisherPage::Open(PublisherPage::Kind::News,
                        call.WhenClosed([](LocalCall& open) { open.Answer({{"promotionEventType", "CLOSE"}}); }));
}

void ShowPromotion(LocalCall& call) { call["promotionType"].AsText() == "BANNER" ? Show(call) : ShowNews(call); }

/// By his friend code, since the publisher's number is what he signs in with.
void GetInvitation(LocalCall& call) {
    const std::string link = kInvitation + MyPlayerData().friendCode;
    call.Answer({{"appInvitationData", JsonTree::Object({{"inviteCommonLink", link}})}});
}

std::string InviterIn(const std::string& text) {
    const size_t link = text.find(kInvitation);
    if (link == text.npos) return "";
    const std::string code = text.substr(link + std::size(kInvitation) - 1);
    const auto isOfCode = [](char letter) { return IsAsciiLetter(letter) || IsAsciiDigit(letter); };
    return code.substr(0, size_t(std::ranges::find_if_not(code, isOfCode) - code.begin()));
}

/// No store tells by which link he has come. But who was sent one has copied it, before he first starts the game.
void GetInviter(LocalCall& call) {
    if (call.Kept("inviter").IsNull()) call.Keep("inviter", InviterIn(Clipboard::Text()));
    const std::string inviter = call.Kept("inviter").Flattened();
    call.Answer({{"senderInfo", JsonTree::Object({{"vid", inviter.size() > kLongestCode ? "" : inviter}})}});
}

constexpr LocalService::Operation kOperations[] = {
    {"showPromotion", ShowPromotion},
    {"showCustomContents", Show},
    {"showCustomContentsOnGameWindow", Show},
    {"showNews", ShowNews},
    {"showOfferwall", Show},
    {"showReview", Show},
    {"showExit", Show},
    {"showNativeReview"},
    {"getOfferwallState", [](LocalCall& call) { call.Return({{"offerwallState", "DISABLED"}}); }},
    {"getViewInfo"},
    {"getBadgeInfo"},
    {"getBannerInfo"},
    {"getBannerInfoString"},
    {"setAdditionalInfo"},
    {"updatePromotionData"},
    {"setEngagementReady", [](LocalCall& call) { call.Return({{"resultAPI", ResultAPI().toJson()}}); }},
    {"setEngagementHandler", [](LocalCall& call) { call.LeaveUnanswered(); }},
    {"processURI"},
    {"getAppInvitationData", GetInvitation},
    {"getAppInvitationSenderInfo", GetInviter},
    {"showUAShare"},
};
const LocalService kService("Promotion", kOperations);

}  // namespace
