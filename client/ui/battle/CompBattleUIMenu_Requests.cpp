/*
 * Opens the menu's windows, in the usual case by asking the server first and handing the answer to
 * the window. An empty answer ends the routine before its window is shown. Some routines call
 * Clear before they ask and others only once the answer is there, which decides whether a refusal
 * finds the menu already cleared. The package buttons make no request here and go straight to
 * UserPackages.
 */
#include "client/DOduradira/JPlayerDataManager.h"
#include "client/DOduradira/SharedWithServer/Define/JPopupEnum.h"
#include "client/DOduradira/SharedWithServer/Define/StringId/interface_league.h"
#include "client/DOduradira/SharedWithServer/Define/StringId/interface_messages.h"
#include "client/DOduradira/SharedWithServer/Define/WorldId.h"
#include "client/battle/control/CompBattleController_Main.h"
#include "client/data/tables/battles/SubTable_RankingPVPSeason.h"
#include "client/game/tutorial/TutorialManager.h"
#include "client/net/PacketEnum.h"
#include "client/net/commands/EventCommands.h"
#include "client/net/commands/FriendCommands.h"
#include "client/net/commands/MailCommands.h"
#include "client/net/commands/PassCommands.h"
#include "client/net/commands/RankingCommands.h"
#include "client/net/commands/RuneCommands.h"
#include "client/net/commands/StatusCommands.h"
#include "client/net/commands/SummonCommands.h"
#include "client/ui/battle/CompBattleUIMenu.h"
#include "client/ui/battle/UserPackages.h"
#include "client/ui/framework/CompGUIWindowManager.h"
#include "client/ui/framework/Screen.h"
#include "client/ui/league/CompGUIWindow_RankingPVP.h"
#include "client/ui/passes/CompGUIWindow_DragonPass.h"
#include "client/ui/shop/CompGUIWindow_RelayShop.h"
#include "client/ui/social/CompGUIPop_Post.h"
#include "client/ui/social/FriendPop.h"
#include "client/ui/summon/CompGUIWindow_DragonSummon.h"

// Each holds input until its answer is there. A refusal has been shown by then.

Routine CompBattleUIMenu::CR_Mail() {
    co_await CompGUIPop_Post::CR_Open();
    // Runs once CR_Open has finished, whatever came of it, as no result is looked at.
    Do_OnEveryTime_ButtonClicked();
}

void CompBattleUIMenu::ShowAttendance(bool sendPacket) {
    if (!IsButtonClickEnable(eButtonLock::None)) return;
    // With sendPacket the popup depends on an answer, and CR_Attendance does its own clearing.
    // Without it the popup opens at once.
    if (sendPacket) return (void)StartRoutine(CR_Attendance());
    Clear();
    JPop::Instance()->ShowPopup(JPopupEnum::Attendance);
}

Routine CompBattleUIMenu::CR_Attendance() {
    Clear();
    if (co_await Ask<PacketEnum::AttendanceInfo>()) JPop::Instance()->ShowPopup(JPopupEnum::Attendance);
}

Routine CompBattleUIMenu::CR_League() {
    constexpr int32_t kLesson = 100700;
    const bool isLesson = TutorialManager::GetTutorialIdx() == kLesson;
    // The lesson skips the season check, so it can be played while no season runs. The request
    // carries the same flag in isTutorial.
    if (!isLesson && !Tables().Get<SubTable_RankingPVPSeason>().GetCurrentSeasonData()) {
        Toast(Text(StringId::Str_ToastMsg_SeasonRecord), ToastLook::Fail);
        co_return;
    }
    ReqRankingPVP entry{.teamPresetId = WorldId::RankingPVP, .playerUid = MyPlayerData().uid, .end = 99};
    entry.isTutorial = isLesson;
    const auto standing = co_await Ask<PacketEnum::RankingPVPCheckEnter>(entry);
    if (!standing) {
        Toast(Text(StringId::Str_UI_BattleUIMenu_RankingPvpCantJoin), ToastLook::Fail);
        co_return;
    }
    Clear();
    const auto league = CompGUIWindowManager::Instance()->Get_Window<CompGUIWindow_RankingPVP>(WindowId::RankingPVP);
    // The window gets its standing before Change_Window brings it up, so that it doesn't open on
    // older data.
    if (league) league->rankingRes = *standing;
    // The battle's UI is told to refresh only when the answer brings a profile.
    if (standing->profile) _battle->Invoke_OnRefrashUIEvent();
    CompGUIWindowManager::Instance()->Change_Window(WindowId::RankingPVP);
}

Routine CompBattleUIMenu::CR_Runes() {
    // Only the arrival of the answer matters here; its content isn't passed on.
    if (co_await Ask<PacketEnum::RuneMainInfo>()) Open<WindowId::RuneSystem>();
}

Routine CompBattleUIMenu::CR_RelayShop() {
    Clear();
    const DataEventItem* event = MyPlayerData().Get<SubPlayerData_Event>().GetOpenEvent(EventItemType::REALYSHOP);
    if (!event) co_return;
    // The id is copied before the wait, because the event belongs to the player data, which may
    // change until the answer comes.
    const int64_t eventId = event->eventId;
    const auto offers = co_await Ask<PacketEnum::RelayShopInfo>({.eventId = eventId});
    // An answer without any offers opens nothing, just like a refusal, though the menu has been
    // cleared by then.
    if (!offers || offers->eventInfo.empty()) co_return;
    // The setter captures locals of this routine by reference, so it must run within ShowWindow,
    // before the routine ends. The same holds for the setters below.
    ShowWindow<CompGUIWindow_RelayShop>([&](auto& shop) { shop.SetData(eventId, offers->eventInfo); });
}

Routine CompBattleUIMenu::CR_Summon() {
    Clear();
    const auto summons = co_await Ask<PacketEnum::DragonSummonInfo>();
    if (summons) ShowWindow<CompGUIWindow_DragonSummon>([&](auto& window) { window.SetData(*summons, false); });
}

Routine CompBattleUIMenu::CR_DragonPass() {
    const auto passes = co_await Ask<PacketEnum::DragonPassInfo>();
    if (!passes) co_return;
    // Comes after the answer, so a refusal leaves the menu as it was.
    Clear();
    ShowWindow<CompGUIWindow_DragonPass>([&](auto& window) {
        // The tab is chosen before SetData, so that whatever is filled in there already finds tab
        // 0.
        window.tabType = 0;
        window.SetData(*passes, true);
    });
}

Routine CompBattleUIMenu::CR_Friends() {
    const auto friends = co_await Ask<PacketEnum::FrendInfo>();
    if (!friends) co_return;
    Do_OnEveryTime_ButtonClicked();
    ShowWindow<FriendPop>([&](auto& window) { window.setServerData(*friends); });
}

// Packages

void CompBattleUIMenu::OpenEventPackage() {
    Clear();
    UserPackages::ShowEvent();
}

void CompBattleUIMenu::OpenNewUserPackage() {
    Clear();
    // The user type is the one that ShowHotTimes checks for this button, so the button and what it
    // opens go together. The same is true of the returning player's button.
    UserPackages::Show(UserType::New);
}

void CompBattleUIMenu::OpenReturnUserPackage() {
    Clear();
    UserPackages::Show(UserType::Return);
}
