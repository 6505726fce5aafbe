/*
 * Ties the buttons of the battle menu to what they do, by a static table with one row for each
 * wired button. Wire subscribes the rows' buttons to Click, which checks the row's lock, then its
 * content, and only then calls its handler. OpenRoom finds a row by content and goes through the
 * same Click, so a jump from elsewhere obeys the same rules as a tap. Most handlers clear the
 * field first and then open a window or popup.
 */
#include "client/DOduradira/DOduradiraConfig.h"
#include "client/DOduradira/JPlayerDataManager.h"
#include "client/DOduradira/SharedWithServer/Define/AssetId.h"
#include "client/DOduradira/SharedWithServer/Define/ContentId.h"
#include "client/DOduradira/SharedWithServer/Define/JPopupEnum.h"
#include "client/DOduradira/SharedWithServer/Define/StringId/interface_general.h"
#include "client/DOduradira/SharedWithServer/Define/StringId/interface_messages.h"
#include "client/DOduradira/SharedWithServer/Define/StringId/system.h"
#include "client/DOduradira/SharedWithServer/Define/WorldId.h"
#include "client/battle/control/CompBattleController_Main.h"
#include "client/data/player/account/SubPlayerData_GameInfo.h"
#include "client/data/tables/battles/SubTable_RankingSeason.h"
#include "client/game/tutorial/TutorialManager.h"
#include "client/platform/publisher/sdk/Promotion.h"
#include "client/platform/publisher/sdk/Social.h"
#include "client/ui/battle/CompBattleUIMenu.h"
#include "client/ui/battle/CompBattleUIQuickLevelUp.h"
#include "client/ui/battle/CompDamageMeter.h"
#include "client/ui/dragon/CompGUIWindow_UncommonDragonManage.h"
#include "client/ui/events/CompGUIWindow_StarRoad.h"
#include "client/ui/framework/CompGUIWindowManager.h"
#include "client/ui/framework/Screen.h"
#include "client/ui/modes/CompGUIWindow_DealBoss.h"
#include "client/ui/shop/CompGUIPopEventShop.h"
#include "client/ui/shop/CompGUIWindow_Shop.h"
#include "client/ui/views/PopAssetList.h"
#include "engine/device/Device.h"

// One row of the table. The button and the handler are pointers to members, so a single static
// table serves whichever menu object runs Click.
struct CompBattleUIMenu::Entry {
    Ref<Button> CompBattleUIMenu::* button;
    std::optional<eButtonLock> guard;  // none: nothing holds it back
    std::string_view content;          // that must be open; empty: any player has it
    // Takes no arguments; a handler that needs a window, popup or routine gets it as a template
    // argument, as in Open<WindowId::Clan>.
    void (CompBattleUIMenu::*then)();
};

void CompBattleUIMenu::Open(WindowId id) {
    // The menu, the quick level-up panel and the drag selection are put away before the window
    // changes.
    Clear();
    CompGUIWindowManager::Instance()->Change_Window(id);
}

template <JPopupEnum kId> void CompBattleUIMenu::Pop() {
    // Only the drag selection is dropped, so unlike Open this leaves the menu open beneath the
    // popup.
    Do_OnEveryTime_ButtonClicked();
    JPop::Instance()->ShowPopup(kId);
}

std::span<const CompBattleUIMenu::Entry> CompBattleUIMenu::Entries() {
    using Menu = CompBattleUIMenu;
    // kFree skips IsButtonClickEnable altogether. kIdle still asks it, and is refused during a
    // spin, during automatic breaking and in the half second after a toggle.
    constexpr auto kFree = std::nullopt;
    constexpr auto kIdle = eButtonLock::None;
    // Static because Wire's handlers keep references to the rows and EntryOf returns pointers to
    // them. ToggleMenu has free rows since it asks IsButtonClickEnable itself, after stopping
    // automatic breaking.
    static const Entry kEntries[] = {
        {&Menu::menuButton, kFree, "", &Menu::ToggleMenu},
        {&Menu::hideMenuButton, kFree, "", &Menu::ToggleMenu},
        {&Menu::homePageButton, kFree, "", &Menu::VisitHomePage},
        {&Menu::noticeButton, kFree, "", &Menu::ShowCommunity},
        {&Menu::orlixNoticeButton, kFree, "", &Menu::ShowNotice},
        {&Menu::settingButton, eButtonLock::Setting, "", &Menu::Pop<JPopupEnum::Setting>},
        {&Menu::mailButton, kIdle, "", &Menu::Run<&Menu::CR_Mail>},
        {&Menu::attendanceButton, kIdle, "", &Menu::Run<&Menu::CR_Attendance>},
        {&Menu::leaderBoardButton, kIdle, "", &Menu::ShowStageRanking},
        {&Menu::dpsButton, kFree, "", &Menu::OpenMeter},
        {&Menu::clanButton, kIdle, ContentId::Clan, &Menu::Open<WindowId::Clan>},
        {&Menu::quickLevelUpBtn, kFree, "", &Menu::ToggleQuickLevelUp},
        {&Menu::dailyBossButton, kFree, ContentId::DailyBoss, &Menu::Open<WindowId::DailyBossAttributeSelect>},
        {&Menu::dealBossButton, kFree, ContentId::DealBoss, &Menu::OpenDealBoss},
        {&Menu::rankingPVPButton, kIdle, ContentId::DragonLeague, &Menu::Run<&Menu::CR_League>},
        {&Menu::shopButton, kFree, ContentId::Shop, &Menu::FromGUI_OnShopButtonClicked},
        {&Menu::dragonPassButton, kIdle, "", &Menu::Run<&Menu::CR_DragonPass>},
        {&Menu::dragonButton, kFree, "", &Menu::OpenDragons},
        {&Menu::friendButton, kIdle, "", &Menu::Run<&Menu::CR_Friends>},
        {&Menu::labButton, kFree, "", &Menu::Open<WindowId::Lab0>},
        {&Menu::goddessButton, kFree, ContentId::Tamer, &Menu::Open<WindowId::GoddessSelect>},
        {&Menu::treasureSummonButton, kIdle, ContentId::DragonSummon, &Menu::Open<WindowId::TreasureSummon>},
        {&Menu::eventPackageButton, kIdle, "", &Menu::OpenEventPackage},
        {&Menu::newUserPackageButton, kIdle, "", &Menu::OpenNewUserPackage},
        {&Menu::returnUserPackageButton, kIdle, "", &Menu::OpenReturnUserPackage},
        {&Menu::legendarySpecialPassButton, kFree, "", &Menu::Open<WindowId::LegendarySpecialPass>},
        {&Menu::startRoadButton, eButtonLock::StarRoad, "", &Menu::OpenStarRoad},
        {&Menu::profileButton, eButtonLock::Profile, "", &Menu::Open<WindowId::Profile>},
        {&Menu::relayShopbutton, kIdle, "", &Menu::Run<&Menu::CR_RelayShop>},
        {&Menu::dragonSummonButton, kIdle, ContentId::DragonSummon, &Menu::Run<&Menu::CR_Summon>},
        {&Menu::limitShopButton, kIdle, "", &Menu::Pop<JPopupEnum::TimeLimmitShop>},
        {&Menu::modeChangeButton, kIdle, "", &Menu::Pop<JPopupEnum::ModeChange>},
        {&Menu::runeButton, kFree, ContentId::Rune, &Menu::Run<&Menu::CR_Runes>},
        {&Menu::assetListButton, kFree, "", &Menu::OpenAssetList},
        {&Menu::cherryButton, kFree, ContentId::Shop, &Menu::OpenCherryShop},
        {&Menu::collectionButton, kFree, "", &Menu::Open<WindowId::Collection>},
        {&Menu::showEventButton, kFree, "", &Menu::FoldEvents},
    };
    return kEntries;
}

const CompBattleUIMenu::Entry* CompBattleUIMenu::EntryOf(std::string_view content) {
    using Menu = CompBattleUIMenu;
    // The rows' own content can't serve for this search: DragonSummon stands in two of them, and
    // that of mailButton is empty. Shop has no door here, so HasRoom denies it although two
    // buttons need it.
    static constexpr std::pair<const char*, Ref<Button> Menu::*> kDoors[] = {
        {ContentId::Mail, &Menu::mailButton},
        {ContentId::Tamer, &Menu::goddessButton},
        {ContentId::Attendance, &Menu::attendanceButton},
        {ContentId::DragonPass, &Menu::dragonPassButton},
        {ContentId::DragonSummon, &Menu::dragonSummonButton},
        {ContentId::DragonEnchant, &Menu::dragonButton},
        {ContentId::DailyBoss, &Menu::dailyBossButton},
        {ContentId::Ranking, &Menu::leaderBoardButton},
        {ContentId::DealBoss, &Menu::dealBossButton},
        {ContentId::RelayShop, &Menu::relayShopbutton},
        {ContentId::DragonLeague, &Menu::rankingPVPButton},
        {ContentId::Clan, &Menu::clanButton},
        {ContentId::Rune, &Menu::runeButton},
    };
    // Compared as text, not by address, because content is a string_view.
    const auto door = std::ranges::find(kDoors, content, &std::pair<const char*, Ref<Button> Menu::*>::first);
    // The inner search is dereferenced without a check, so each button in kDoors must also have a
    // row in Entries. For Mail it goes from mailButton to the row that runs CR_Mail.
    return door == std::end(kDoors) ? nullptr : &*std::ranges::find(Entries(), door->second, &Entry::button);
}

// Says only that a door exists. Whether the player has unlocked the content is left to Click.
bool CompBattleUIMenu::HasRoom(std::string_view content) { return EntryOf(content); }

void CompBattleUIMenu::OpenRoom(std::string_view content) {
    // A content without a door is passed over silently.
    if (const Entry* entry = EntryOf(content)) Click(*entry);
}

void CompBattleUIMenu::Wire() {
    for (const Entry& entry : Entries()) {
        // A button that isn't set in this scene is skipped, so not every layout needs all of them.
        if (const Ref<Button>& button = this->*entry.button)
            button->onClick.Add(this, [this, &entry] { Click(entry); });
    }
    if (!achievementGrowthInfo.button) return;
    // Wired apart from the table because it lies inside a nested struct, which Entry::button can't
    // point into. It therefore goes straight to Open, past the checks in Click.
    achievementGrowthInfo.button->onClick.Add(this, [this] { Open<WindowId::AchievementGrowth>(); });
}

// For clanButton the order is: IsButtonClickEnable with None, then whether Clan is unlocked, then
// Open<WindowId::Clan>. A refusal at either check means that the handler doesn't run.
void CompBattleUIMenu::Click(const Entry& entry) {
    if (entry.guard && !IsButtonClickEnable(*entry.guard)) return;
    if (!entry.content.empty() && !CompGUIWindowManager::Check_ContentUnlock(entry.content)) {
        // A locked content that waits on the star road takes the player there instead of to its
        // own window.
        if (MyPlayerData().Get<SubPlayerData_GameInfo>().WaitsOnStarRoad(entry.content)) OpenStarRoad();
        return;
    }
    (this->*entry.then)();
}

// Those that do more than open a window

void CompBattleUIMenu::FromGUI_OnShopButtonClicked() {
    Clear();
    ShowWindow<CompGUIWindow_Shop>([](auto& shop) { shop.tabType = CompGUIWindow_Shop::TabType::Key; });
}

void CompBattleUIMenu::OpenDragons() {
    Clear();
    // The window gets the mode and world of the running battle, so that it deals with the team
    // fighting there.
    ShowWindow<CompGUIWindow_UncommonDragonManage>(
        [this](auto& dragons) { dragons.param = {_battle->modeId, _battle->worldId}; });
}

void CompBattleUIMenu::OpenDealBoss() {
    constexpr int32_t kLesson = 100600;
    const bool isOpen = Tables().Get<SubTable_RankingSeason>().GetCurrentSeasonData();
    // Without a current season only this tutorial index gets in. Others see a toast and return
    // before Clear, so their menu stays open.
    if (!isOpen && TutorialManager::GetTutorialIdx() != kLesson) {
        return JPop::Instance()->PopMessageRise(
            {.message = Text(StringId::Str_ToastMsg_SeasonRecord), .bgType = ToastLook::Fail, .hasIcon = false});
    }
    Clear();
    ShowWindow<CompGUIWindow_DealBoss>([](auto& boss) { boss.isOpenPopDeckInfo = false; });
}

void CompBattleUIMenu::OpenStarRoad() {
    Clear();
    // The guide id is set only during this lesson; otherwise the window keeps the value it has.
    const bool isLesson = TutorialManager::GetQuest() == eTutorialQuest::ContentsOpen;
    ShowWindow<CompGUIWindow_StarRoad>([isLesson](auto& road) {
        if (isLesson) road.tutorialGuideId = TutorialManager::GetActionIdx(false);
    });
}

void CompBattleUIMenu::OpenCherryShop() {
    if (!IsButtonClickEnable(eButtonLock::None)) return;  // who lacks the shop hears of that first
    if (const auto shop = ShowPopup<CompGUIPopEventShop>()) {
        // The popup may not come up, so it is set up only if there is one.
        shop->Init(eProductCategory::cherrycoinshop, AssetId::Asset_CherryCoin);
    }
}

void CompBattleUIMenu::OpenMeter() {
    // The meter belongs to the battle and may be absent, in which case the tap does nothing.
    if (_battle->damageMeter) _battle->damageMeter->Open();
}

void CompBattleUIMenu::OpenAssetList() {
    if (assetListPop) assetListPop->Show();
}

void CompBattleUIMenu::ShowStageRanking() { JPop::Instance()->ShowLeaderBoard(WorldId::TotalStage); }

// Outside the game

void CompBattleUIMenu::VisitHomePage() {
    Do_OnEveryTime_ButtonClicked();
    const auto visit = [] {
        // Runs only when the player confirms, and picks the address by the server on which the
        // account was created.
        Device::OpenAddress(DOduradiraConfig::Instance().Get_HomePageUrl(MyPlayerData().createdServerCode));
    };
    JPop::Instance()->PopWindow({.title = Text(StringId::Str_UI_Etc_PopupVisitFacebookTitle),
                                 .message = Text(StringId::Str_UI_Etc_PopupVisitFacebookMsg),
                                 .confirmButtonText = Text(StringId::Str_System_Confirm),
                                 .onConfirm = {this, visit},
                                 .subButtonText = Text(StringId::Str_System_Cancel)});
}

void CompBattleUIMenu::ShowCommunity() {
    // In the editor the button does nothing.
    if (!DOduradiraConfig::isEditor()) {
        SocialV4::showCommunity(SocialV4::ProviderType::ORLIX, SocialV4::ViewType::Frame);
    }
}

void CompBattleUIMenu::ShowNotice() {
    Do_OnEveryTime_ButtonClicked();
    // The selection is already cleared by now, so in the editor that is all a tap does.
    if (DOduradiraConfig::isEditor()) return;
    Promotion::showPromotion(PromotionType::NOTICE, true, [](const ResultAPI& result, PromotionEventType event) {
        if (!result.isSuccess()) return;
        // The tag added on OPEN must be the one removed on CLOSE, or it would stay set after the
        // notice is gone.
        if (event == PromotionEventType::OPEN) JPop::Instance()->PopScreenSaverAddDisableTag("OrlixNotice");
        if (event == PromotionEventType::CLOSE) JPop::Instance()->PopScreenSaverRemoveDisableTag("OrlixNotice");
    });
}
