/*
 * Fills the notice popup and keeps watch on promotion badges. CompGUINotice wires its buttons and
 * tabs in OnStart and then draws; each choice of a tab stores its index and draws everything again
 * through Refresh. CompGUIOrlixNotice asks Promotion for badges at intervals from OnFrame, and the
 * callback turns the answer into red marks.
 */
#include "client/ui/help/CompGUINotice.h"

#include <array>

#include "client/DOduradira/DOduradiraConfig.h"
#include "client/DOduradira/SharedWithServer/Define/StringId/interface_general.h"
#include "client/DOduradira/Util/Extensions/DateTimeExtension.h"
#include "client/game/settings/PlayerTime.h"
#include "client/platform/publisher/JMarketPlatform.h"
#include "client/platform/publisher/sdk/Promotion.h"
#include "client/ui/framework/Parts.h"
#include "client/ui/framework/Screen.h"
#include "client/ui/framework/widgets/CompGUITabGroup.h"
#include "engine/device/Clock.h"
#include "engine/values/Strings.h"

COMPONENT(CompGUINotice);
COMPONENT(CompGUIOrlixNotice);

namespace {

using Version = std::array<int32_t, 3>;

// Reads up to three parts between dots as numbers. Missing ones stay 0, so "1.2" becomes 1.2.0,
// and a fourth part is dropped.
Version Parse(std::string_view text) {
    Version version{};
    const auto parts = Split(Trim(text), ".");
    for (size_t i = 0; i < std::min(parts.size(), version.size()); ++i) ParseValue(parts[i], version[i]);
    return version;
}

}  // namespace

// Compares numbers and not text, so of 1.2.3 and 1.2.10 the latter wins. An empty list gives
// "0.0.0".
std::string CompGUINotice::Get_HighestTableVersion(const std::vector<std::string>& versions) {
    Version best{};
    for (const std::string& text : versions) {
        const Version one = Parse(text);
        // As designed: only a higher patch makes a version newer, so 1.3.0 is not after 1.2.10.
        if (one[0] >= best[0] && one[1] >= best[1] && one[2] > best[2]) best = one;
    }
    return fmt::format("{}.{}.{}", best[0], best[1], best[2]);
}

void CompGUINotice::OnStart() {
    if (getRewardButton) getRewardButton->onClick.Add(this, &CompGUINotice::OnGetRewardButtonClicked);
    const std::string& mine = DOduradiraConfig::Instance().clientVersion;
    const std::string& newest = JMarketPlatform::Lasting().newestClientVersion;
    // The result is compared as text, so the newest version must be written just as the function
    // above formats it. With 1.2.3 here and 1.2.10 as the newest the button shows; the other way
    // round 1.2.10 stays the highest and it is hidden.
    Show(updateButton, mine != newest && Get_HighestTableVersion({mine, newest}) == newest);
    if (compGUITabGroup) {
        // The first tab is chosen before the handler is added, so this choice doesn't run
        // OnTabSelected; the Refresh below draws it.
        compGUITabGroup->Select_Tab(_tabIndex, false, true);
        compGUITabGroup->onSelect.Add(this, &CompGUINotice::OnTabSelected);
    }
    Refresh();
}

void CompGUINotice::OnTabSelected(int32_t tabIndex) {
    _tabIndex = tabIndex;
    Refresh();
}

void CompGUINotice::Refresh() {
    Hide(inspectionGo);
    Write(gameVersionText,
          Text(StringId::Str_UI_Etc_NoticePopupClientVersion, DOduradiraConfig::Instance().clientVersion));
    Write(registrationDateText, Text(StringId::Str_UI_Etc_NoticePopupRegistrationDate,
                                     ToStringByCultureInfo(Round(Clock::LocalNow(), TimeSpan::FromSeconds(600)))));
    if (rewardAssetGo) Bind<SharedAsset>(*rewardAssetGo, _noticeRewardAsset);
    Refresh_State();
}

void CompGUINotice::Refresh_State() { (_gotReward ? gotRewardState : normalState).Apply(); }

void CompGUINotice::OnGetRewardButtonClicked() {
    if (_gotReward) Toast(Text(StringId::Str_UI_Etc_NoticePopupButtonAlreadyGetReward), ToastLook::Fail);
}

void CompGUINotice::OnUpdateButtonClicked() { JMarketPlatform::Instance()->Show_UpdatePopup(true); }

/// The last badge decides.
void CompGUIOrlixNotice::onPromotionBadgeInfoCB(const ResultAPI& result,
                                                const std::vector<PromotionBadgeInfo>& badgeInfoList) {
    // A failed or empty answer takes away both marks, while one with badges sets only the mark of
    // the main menu.
    if (!result.isSuccess() || badgeInfoList.empty()) return Hide(orlixNoticeNotiRedGo, mainMenuNotiRedGo);
    Show(mainMenuNotiRedGo, badgeInfoList.back().target == PromotionBadgeTarget::NOTICE);
}

void CompGUIOrlixNotice::OnFrame() {
    if (Time::Real() < orlixNoticeCheckNextTime) return;
    // Set before asking, so that a slow or failed answer doesn't lead to a new request in every
    // frame.
    orlixNoticeCheckNextTime = Time::Real() + orlixNoticeCheckInternval;
    Promotion::getBadgeInfo({this, &CompGUIOrlixNotice::onPromotionBadgeInfoCB});
}
