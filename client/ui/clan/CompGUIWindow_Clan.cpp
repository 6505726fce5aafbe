/*
 * Runs the clan window: which tabs there are, which page is up, and the daily gift for members.
 * Enter starts the check-in and calls SetTabs, which narrows the tabs and selects one; OnSelectTab
 * then shows the page, after a server request for Main and Raid. Joining at once, leaving and
 * coming back all return to SetTabs, which reads the clan id from the profile, so that must be up
 * to date first. As tab or clan can change during a wait, the routines for these pages check both
 * again before they show anything.
 */
#include "client/ui/clan/CompGUIWindow_Clan.h"

#include "client/DOduradira/JPlayerDataManager.h"
#include "client/DOduradira/Services/JTimer.h"
#include "client/DOduradira/SharedWithServer/Define/StringId/interface_clans.h"
#include "client/DOduradira/SharedWithServer/Define/StringId/interface_messages.h"
#include "client/data/player/events/SubPlayerData_Attendance.h"
#include "client/data/tables/events/SubTable_Attendance.h"
#include "client/net/PacketEnum.h"
#include "client/net/commands/ClanCommands.h"
#include "client/net/commands/StatusCommands.h"
#include "client/ui/chat/ChatController.h"
#include "client/ui/clan/ClanList.h"
#include "client/ui/clan/ClanMain.h"
#include "client/ui/clan/ClanMaker.h"
#include "client/ui/clan/ClanSkill.h"
#include "client/ui/clan/CompGUIPopClanSkillActiveBuff.h"
#include "client/ui/framework/Screen.h"
#include "client/ui/framework/widgets/CompGUITabGroup.h"
#include "client/ui/raid/ClanRaid.h"
#include "client/ui/raid/CompGUIPopClanRaidReward.h"
#include "client/ui/views/CompGUI_Item.h"
#include "engine/values/Numbers.h"

COMPONENT(CompGUIWindow_Clan);

namespace {

constexpr float kTabStep = 140, kTabGap = 8;

}  // namespace

// Its life

void CompGUIWindow_Clan::Enter(bool) {
    // Hidden before the check-in starts, which may show it again.
    Hide(attendancePop);
    StartRoutine(CR_CheckIn());
    SetTabs();
    StartRoutine(EverySecond([this] { ShowRemainTime(); }));
}

void CompGUIWindow_Clan::Exit() { Hide(panels); }

/// He has new fights, and a season may have ended.
void CompGUIWindow_Clan::BeginDay() {
    if (tabType == TabType::Raid) StartRoutine(CR_ShowRaid(TabType::Main));
}

// The tabs

void CompGUIWindow_Clan::SetTabs() {
    using enum TabType;
    const TabType asked = std::exchange(ResolveTab, None);
    ShowTabs();
    // Without a clan the request is dropped for good, since ResolveTab was already cleared.
    if (MyPlayerData().profile.clanId == 0) return tapGroup->Select_Tab(int32_t(Join));
    if (asked == Raid) tabType = Main;  // where a refused raid leaves him
    tapGroup->Select_Tab(int32_t(asked == None ? Main : asked));
}

/// The leader changes his clan where others found one.
void CompGUIWindow_Clan::ShowTabs() const {
    using enum TabType;
    const bool isMember = MyPlayerData().profile.clanId != 0, isLeader = ClanThatILead();
    std::vector<TabType> shown = {Main, Join, Create, Skill, Raid};
    if (!isMember) shown = {Join, Create};
    if (isMember && !isLeader) std::erase(shown, Create);
    tapGroup->Get_TabButton(int32_t(Create))
        ->SetTabName(Text(isLeader ? StringId::Str_UI_Clan_EditClanInfo : StringId::Str_UI_CreateClan));
    for (int32_t i = 0; i < tapGroup->TabButtonCount(); ++i)
        tapGroup->ShowTab(i, std::ranges::count(shown, static_cast<TabType>(i)) > 0);
    Layout layout = tapGroup->Object().GetLayout();
    // The last tab needs no gap: five tabs give 5 * 140 - 8 = 692, two give 272.
    const float width = kTabStep * float(shown.size()) - kTabGap;
    // Must come before the new size is stored, as it needs the old one. Shifting by the pivot's
    // share of the change keeps the left edge in place: from 692 to 272 with a pivot of 0.5 moves
    // the offset by -210.
    layout.offset.x += (width - layout.size.x) * layout.pivot.x;
    layout.size.x = width;
    tapGroup->Object().SetLayout(layout);
}

void CompGUIWindow_Clan::OnSelectTab(int32_t index) {
    const TabType before = std::exchange(tabType, static_cast<TabType>(index));
    // Returns before the Hide, so the old page stays in view while the server is asked.
    if (tabType == TabType::Raid) return void(StartRoutine(CR_ShowRaid(before)));
    Hide(clanMain, clanList, clanMaker, clanSkill, clanRaid);
    if (tabType == TabType::Main) {
        StartRoutine(CR_ShowMain());
    } else if (tabType == TabType::Join) {
        clanList->SetCallBackJoin({this, &CompGUIWindow_Clan::CallBackJoin});
        // The flag is handed over once and cleared; CR_ShowMain sets it again.
        clanList->SetRankLIstUpdate(std::exchange(rankListUpdate, false));
        Show(clanList);
    } else if (tabType == TabType::Create) {
        clanMaker->SetCallBackCreate({this, &CompGUIWindow_Clan::CallBackJoin});
        Show(clanMaker);
    } else if (tabType == TabType::Skill) {
        Show(clanSkill);
    }
}

/// Where the news of his expulsion was lost, this answer is the first to tell.
Routine CompGUIWindow_Clan::CR_ShowMain() {
    const int64_t id = MyPlayerData().profile.clanId;
    const auto answer = co_await ::Ask<PacketEnum::ClanMainInfo>({.id = id});
    // The clan changed during the wait, so the answer is about the wrong one and the tabs are
    // chosen anew.
    if (id != MyPlayerData().profile.clanId) co_return SetTabs();
    if (!answer || !answer->clan) co_return;
    rankListUpdate = true;
    ClanInfo clan = EnterClan(*answer);
    // Leadership may have changed meanwhile, so the Create tab and its title are settled again,
    // even if he has moved to another tab.
    ShowTabs();
    if (tabType != TabType::Main) co_return;
    clanMain->SetData(std::move(clan), {this, &CompGUIWindow_Clan::CallBackLeave});
    // Hiding first lets a page that is already up start afresh with the new data.
    Hide(clanMain);
    Show(clanMain);
}

/// The page before it stays until the server has told of the season, and if it does not.
Routine CompGUIWindow_Clan::CR_ShowRaid(TabType before) {
    const int64_t id = MyPlayerData().profile.clanId;
    const auto answer = co_await ::Ask<PacketEnum::ClanBossRaidInfo>({.clanId = Saturate<int32_t>(id)});
    if (tabType != TabType::Raid || id != MyPlayerData().profile.clanId) co_return;
    // Selecting the earlier tab again brings tab and page back into step.
    if (!answer || !answer->clanRaidInfo) co_return tapGroup->Select_Tab(int32_t(before));
    Hide(clanMain, clanList, clanMaker, clanSkill);
    clanRaid->ResetSettlementPin();
    Show(clanRaid);
    if (!answer->clanRaidInfo->isPrevSeasonInfoFlag) co_return;
    if (const auto result = ShowPopup<CompGUIPopClanRaidReward>()) result->SetData(*answer->clanRaidInfo);
}

// He joins and leaves

void CompGUIWindow_Clan::CallBackJoin(ClanInfo, bool isAuto) {
    // Without isAuto nothing has changed yet, so tabs and chat stay as they are.
    if (!isAuto) return;
    if (const Ref<ChatController> chat = ChatController::Instance()) chat->JoinClanCh();
    StartRoutine(CR_CheckIn());
    SetTabs();
}

void CompGUIWindow_Clan::CallBackLeave() {
    const bool isStillIn = MyPlayerData().profile.clanId != 0;
    Toast(Text(isStillIn ? StringId::Str_ToastMsgClan_ConfirmDelegate : StringId::Str_ToastMsg_Clan_LeaveClan),
          ToastLook::Info, 3);
    SetTabs();
}

/// In whole hours, minutes and seconds, until he may join another clan.
void CompGUIWindow_Clan::ShowRemainTime() const {
    const DateTime end = DateTime::FromUnixMilliseconds(MyPlayerData().profile.clanJoinLimitTimeMs);
    const TimeSpan left = end - JTimer::Instance()->Get_UTCNow();
    // The group goes away by itself once the time is up, as Enter repeats this every second.
    Show(timeGroup, left > TimeSpan());
    timeText->text = HoursToSeconds(left);
}

// The daily gift

Routine CompGUIWindow_Clan::CR_CheckIn() {
    constexpr int32_t kCalendar = SubPlayerData_Attendance::CLAN_ATTENDANCE_ID;
    const DataAttendance* calendar = MyPlayerData().Get<SubPlayerData_Attendance>().GetAttendanceInfo(kCalendar);
    if (MyPlayerData().profile.clanId == 0 || !calendar || !calendar->CanReward()) co_return;
    // A negative order counts as the first entry. A position past the last one ends the routine
    // before the list is read.
    const auto day = size_t(std::max(calendar->Order(), 0));
    if (day >= calendar->tableList.size()) co_return;
    // The day number of the entry is sent, not its position in the list.
    const auto answer =
        co_await ::Ask<PacketEnum::Attendance>({.attendanceKey = kCalendar, .order = calendar->tableList[day]->day});
    if (!answer || !answer->clan || answer->rewards.empty()) co_return;
    attendanceRewardsGroup->Set(answer->rewards);
    Show(attendancePop);
}

void CompGUIWindow_Clan::OnClickAttendacneReward() const {
    Hide(attendancePop);
    ShowPopup<CompGUIPopClanSkillActiveBuff>();
}
