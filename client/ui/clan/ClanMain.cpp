/*
 * Runs the page of the player's own clan. SetData only stores the clan, and OnEnable draws from
 * it, so the data has to be set before the page is switched on. Member and applicant lists are
 * fetched when wanted, and their rows report back through OnMemberGone and OnPendingGone, which
 * edit the local copies and redraw. Leaving clears the player's clan data after the server agrees,
 * then tells the owner.
 */
#include "client/ui/clan/ClanMain.h"

#include "client/DOduradira/Figures.h"
#include "client/DOduradira/JPlayerDataManager.h"
#include "client/DOduradira/Services/JTimer.h"
#include "client/DOduradira/SharedWithServer/Define/StringId/interface_clans.h"
#include "client/DOduradira/SharedWithServer/Define/StringId/interface_messages.h"
#include "client/data/player/account/SubPlayerData_ClanSkill.h"
#include "client/data/tables/people/SubTable_ClanLevel.h"
#include "client/net/PacketEnum.h"
#include "client/net/commands/ClanCommands.h"
#include "client/ui/clan/ClanMemberItem.h"
#include "client/ui/clan/CompGUIPopClanDetail.h"
#include "client/ui/framework/widgets/CompGUINumberSimplyManager.h"
#include "client/ui/framework/widgets/CompGUITabGroup.h"
#include "client/ui/views/PopAlarm.h"
#include "engine/canvas/Arranger.h"

COMPONENT(ClanMain);

namespace {

ReqClanJoin MyClan() { return {.id = MyPlayerData().profile.clanId}; }

/// Unless the answer has brought his card, which knows that he needn't wait if he had just been expelled.
void ForgetClan() {
    Profile& me = ChangePlayerData().profile;
    // Zero means the answer has already rewritten the profile, and its waiting time must stay.
    // Otherwise the id is cleared here and the wait ends 24 hours from now, 86,400,000 ms later.
    if (me.clanId == 0) return;
    me.clanId = 0;
    if (me.clanInfo) {
        me.clanInfo->name.clear();
        me.clanInfo->leaderUid = 0;
    }
    me.clanJoinLimitTimeMs = (JTimer::Instance()->Get_UTCNow() + TimeSpan::FromDays(1)).UnixMilliseconds();
}

}  // namespace

/// Any answer may have told his profile already that he leads now, so what he has seen here counts.
void ClanMain::SetData(ClanInfo clan, Callback<> onLeave) {
    const int64_t me = MyPlayerData().uid;
    // Compares with the clan stored last time, so it must run before the assignment below. The
    // notice appears only for the same clan when its leader has changed from someone else to the
    // player.
    if (clan.clanId == _clanInfo.clanId && clan.leaderUid == me && _clanInfo.leaderUid != me)
        Toast(Text(StringId::Str_ToastMsgClan_AutoGranted), ToastLook::Info, 3);
    _clanInfo = std::move(clan);
    _callBackLeave = std::move(onLeave);
}

void ClanMain::OnEnable() {
    Hide(pendingPop);
    card.Show(_clanInfo);
    // Set before FitMemberList, which reads it.
    _isMaster = _clanInfo.leaderUid == MyPlayerData().uid;
    Show(pendingButton, _isMaster);
    FitMemberList();
    ShowLevel();
    tabGroup->Select_Tab(Main);
}

/// It takes the button's room from those who have none.
void ClanMain::FitMemberList() const {
    constexpr float kGap = 12;
    const Rect button = PlaceInParent(pendingButton->Object());
    Rect list = PlaceInParent(memberList->Object());
    // With the list at y 100 and the button at y 900, 80 high, the leader's list becomes 900 - 100
    // - 12 = 788 high, a member's 900 - 100 + 80 = 880. Nothing depends on the old height, so
    // repeated calls do not add up.
    list.height = button.y - list.y + (_isMaster ? -kGap : button.height);
    SetPlaceInParent(memberList->Object(), list);
}

void ClanMain::ShowLevel() const {
    using Simply = CompGUINumberSimplyManager;
    const auto* next = Tables().Get<SubTable_ClanLevel>().Get_Item(int32_t(_clanInfo.lv) + 1);
    mainLvText->text = LevelText(_clanInfo.lv);
    mainExpText->text =
        !next
            ? "MAX"
            : Format("{0}/{1}", {Simply::ApplyNumberSimply(_clanInfo.exp), Simply::ApplyNumberSimply(next->needPoint)});
    // No next level means a full bar beside "MAX". The test of needPoint also keeps out a division
    // by zero; 300 of 1200 points gives 0.25.
    lvSlider->SetSilently(next && next->needPoint > 0 ? float(_clanInfo.exp) / float(next->needPoint) : 1);
}

void ClanMain::OnClanInfo() const { ShowPopup<CompGUIPopClanDetail>(); }

// Members

void ClanMain::OnSelectTab(int32_t index) {
    tabType = static_cast<TabType>(index);
    Show(mainObj, tabType == Main);
    Hide(memberObj);
    if (tabType == Member) StartRoutine(CR_LoadMembers());
}

Routine ClanMain::CR_LoadMembers() {
    const auto answer = co_await Ask<PacketEnum::ClanMembers>(MyClan());
    // The player may have changed tabs during the wait, and the members must not appear over
    // another tab.
    if (!answer || tabType != Member) co_return;
    _members = answer->members;
    Show(memberObj);
    ShowMembers();
}

void ClanMain::ShowMembers() {
    const auto kind = _isMaster ? ClanMemberItem::Kind::Master : ClanMemberItem::Kind::Member;
    Fill(memberList, _members, [this, kind](ClanMemberItem& row, const Profile& member) {
        row.SetData(member, kind, _callBackLeave, {this, &ClanMain::OnMemberGone});
    });
}

void ClanMain::OnMemberGone(int64_t uid) {
    std::erase_if(_members, [uid](const Profile& member) { return member.uid == uid; });
    --_clanInfo.currCnt;
    card.Show(_clanInfo);
    ShowMembers();
}

Routine ClanMain::OnClickLeave() {
    if (!co_await Ask<PopAlarm>(
            {.contentText = Text(StringId::Str_Popup_LeaveClan_Desc, _clanInfo.name), .isForGood = true}))
        co_return;
    // MyClan reads the id that ForgetClan clears, so the request goes first, and a failed one
    // leaves the profile as it was.
    if (!co_await Ask<PacketEnum::ClanLeave>(MyClan())) co_return;
    ForgetClan();
    ChangePlayerData().Get<SubPlayerData_ClanSkill>().Reset_ClanSkillInfo();
    const Callback<> onLeave = _callBackLeave;
    Object().SetActive(false);
    onLeave();
}

// Who wants to join

Routine ClanMain::OnClickPendingList() {
    const auto answer = co_await Ask<PacketEnum::ClanPendingMembers>(MyClan());
    if (!answer) co_return;
    _pendingMembers = answer->members;
    Show(pendingPop);
    ShowPending();
}

void ClanMain::ShowPending() {
    Show(noPending, _pendingMembers.empty());
    Fill(pendingList, _pendingMembers, [this](ClanMemberItem& row, const Profile& member) {
        row.SetData(member, ClanMemberItem::Kind::MasterAccept, _callBackLeave, {this, &ClanMain::OnPendingGone});
    });
}

/// The page behind shows him at once: the server has told of the clan as it is with him.
void ClanMain::OnPendingGone(int64_t uid) {
    std::erase_if(_pendingMembers, [uid](const Profile& member) { return member.uid == uid; });
    ShowPending();
    // Both accepting and refusing end here, so the count is copied from the player's data instead
    // of being raised by one. If he leads no clan there, the old count stays.
    if (const ClanInfo* clan = ClanThatILead()) _clanInfo.currCnt = clan->currCnt;
    card.Show(_clanInfo);
    if (tabType == Member) StartRoutine(CR_LoadMembers());
}

void ClanMain::OnClosePending() const { Hide(pendingPop); }
