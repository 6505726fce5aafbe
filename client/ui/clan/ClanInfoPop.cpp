/*
 * Shows one clan with its members, and lets a player without a clan apply, join or withdraw his
 * application. SetData starts it anew for a clan, members are loaded when their tab is first
 * opened, and both requests finish through End, which hides the popup and hands the outcome to the
 * callback.
 */
#include "client/ui/clan/ClanInfoPop.h"

#include "client/DOduradira/JPlayerDataManager.h"
#include "client/DOduradira/SharedWithServer/Define/StringId/interface_clans.h"
#include "client/DOduradira/SharedWithServer/Define/StringId/interface_messages.h"
#include "client/data/player/account/SubPlayerData_GameInfo.h"
#include "client/net/PacketEnum.h"
#include "client/net/commands/ClanCommands.h"
#include "client/ui/clan/ClanMemberItem.h"
#include "client/ui/framework/widgets/CompGUITabGroup.h"
#include "client/ui/views/PopAlarm.h"

COMPONENT(ClanInfoPop);

void ClanInfoPop::SetData(ClanInfo clan, bool isPendingList, Callback<Change> onChange) {
    _clanInfo = std::move(clan);
    _callBack = std::move(onChange);
    // An empty list makes the member tab load those of the new clan.
    _members.clear();
    card.Show(_clanInfo);
    const bool isFree = MyPlayerData().profile.clanId == 0;
    // A player who is in a clan sees neither button.
    Show(joinButton, isFree && !isPendingList);
    Show(cancelButton, isFree && isPendingList);
    tabGroup->Select_Tab(Info);
}

void ClanInfoPop::OnSelectTab(int32_t index) {
    _tabState = static_cast<TabType>(index);
    Show(infoGroup, _tabState == Info);
    Show(memberGroup, _tabState == Member);
    if (_tabState != Member) return;
    // Showing comes first, so that rows of an earlier clan vanish while the new ones load. As long
    // as the list is empty, each visit to the tab asks again.
    ShowMembers();
    if (_members.empty()) StartRoutine(CR_LoadMembers());
}

Routine ClanInfoPop::CR_LoadMembers() {
    const int64_t id = _clanInfo.clanId;
    const auto answer = co_await Ask<PacketEnum::ClanMembers>({.id = id});
    // The popup may show another clan by the time the answer comes; its members must not be mixed
    // up.
    if (!answer || id != _clanInfo.clanId) co_return;
    _members = answer->members;
    ShowMembers();
}

void ClanInfoPop::ShowMembers() const {
    Fill(memberList, _members,
         [](ClanMemberItem& row, const Profile& member) { row.SetData(member, ClanMemberItem::Kind::Member); });
}

/// Its leader may have opened or closed the clan since it was shown, so the answer tells whether he is in it now.
Routine ClanInfoPop::OnClickJoin() {
    if (!MayEnterClan()) co_return;
    if (MyPlayerData().Get<SubPlayerData_GameInfo>().TotalStarGauge() < _clanInfo.reqStar)
        co_return Toast(Text(StringId::Str_ToastMsgClan_RequirementNotMet));
    const std::string question = Text(StringId::Str_Popup_Clan_ConfirmRequest, _clanInfo.name);
    if (!co_await Ask<PopAlarm>({.contentText = question})) co_return;
    const auto answer = co_await Ask<PacketEnum::ClanJoin>({.id = _clanInfo.clanId});
    if (!answer) co_return;
    // An answer without a clan, or with one that doesn't take players at once, leaves him an
    // applicant.
    const bool hasJoined = answer->clan && answer->clan->autoJoin;
    if (hasJoined) {
        // He enters before End, so that the callback already finds him in the clan.
        EnterClan(*answer->clan);
        JGameServer::Instance()->Send<PacketEnum::ClanGetSkillInfo>({.id = _clanInfo.clanId});
    }
    End({answer->pendingList, answer->clan.value_or(_clanInfo), hasJoined, true});
}

Routine ClanInfoPop::OnClickCancelJoin() {
    const std::string question = Text(StringId::Str_Popup_Clan_CancelApplicationConfirm, _clanInfo.name);
    if (!co_await Ask<PopAlarm>({.contentText = question})) co_return;
    const auto answer = co_await Ask<PacketEnum::ClanCancelJoin>({.id = _clanInfo.clanId});
    // Without an answer the popup stays open.
    if (answer) End({answer->pendingList, answer->clan.value_or(_clanInfo), _clanInfo.autoJoin, false});
}

void ClanInfoPop::End(Change change) {
    // The copy keeps the function alive while it runs, even if it calls SetData and so replaces
    // _callBack.
    const Callback<Change> onChange = _callBack;
    Object().SetActive(false);
    onChange(std::move(change));
}
