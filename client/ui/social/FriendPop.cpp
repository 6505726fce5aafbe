/*
 * Draws the friends' window from one cached answer of the server, _friendInfo, and keeps that in
 * step with what the player does. setServerData takes in an answer and sets the countdown's
 * deadline, so it has to run before ShowDay. RefreshUI draws the current tab from the cache,
 * except the time line, which comes from the player's own data. The click handlers ask the server,
 * then replace or patch the cache and call RefreshUI; OnReceive does this for friend requests.
 */
#include "client/ui/social/FriendPop.h"

#include <algorithm>
#include <cmath>

#include "client/DOduradira/Figures.h"
#include "client/DOduradira/JPlayerDataManager.h"
#include "client/DOduradira/SharedWithServer/Define/ConfigId.h"
#include "client/DOduradira/SharedWithServer/Define/StringId/interface_friends.h"
#include "client/DOduradira/SharedWithServer/Define/StringId/interface_messages.h"
#include "client/DOduradira/SharedWithServer/Define/StringId/interface_shop.h"
#include "client/data/player/account/SubPlayerData_GameInfo.h"
#include "client/data/tables/system/SubTable_Tutorial.h"
#include "client/game/tutorial/TutorialManager.h"
#include "client/net/PacketEnum.h"
#include "client/net/commands/AccountCommands.h"
#include "client/ui/framework/Parts.h"
#include "client/ui/framework/widgets/CompGUITabGroup.h"
#include "client/ui/social/CompGUIPop_ActivityLog.h"
#include "client/ui/social/FacebookService.h"
#include "client/ui/social/InviteFriendPop.h"
#include "client/ui/social/PlayerCardData.h"
#include "client/ui/social/PopFriendly.h"
#include "client/ui/views/CompGUIUserProfileItem.h"
#include "engine/values/Format.h"

COMPONENT(FriendPop);

namespace {

constexpr int32_t kMostInvitations = 10;

void Tell(std::string_view stringId) { Toast(Text(stringId), ToastLook::Info, 3); }

int32_t MostFriends() { return Tables().Get_ConfigInt(ConfigId::MaxFriendCount); }

double Clock(bool isReal) { return isReal ? Time::Real() : Time::Game(); }

}  // namespace

// Its data

void FriendPop::setServerData(ResFriendInfo info) {
    _friendInfo = std::move(info);
    // An answer may come without friends. The empty list put in here lets the handlers dereference
    // friendList without a check.
    if (!_friendInfo.friendList) _friendInfo.friendList.emplace();
    for (FriendInfo& one : *_friendInfo.friendList) {
        // The answer has the greeted players and the friendship points in lists of their own. They
        // are copied into each friend, as a row is drawn from its FriendInfo alone.
        if (std::ranges::count(_friendInfo.sendList, one.uid) > 0) one.isSendKey = true;
        if (const FriendShip* known = FriendShipWith(one.uid)) one.point = known->point;
    }
    // Turns the seconds left into a point in time: 3600 left at clock 100 give 3700. The countdown
    // can then start late, or again, without losing count.
    _resetAt = Clock(unscaled) + double(int32_t(_friendInfo.remainTime));
    Show(inviteRewardObj, _friendInfo.inviteCnt < kMostInvitations);
}

std::vector<FriendInfo>* FriendPop::GetFriendListByTab(TabType tab) {
    if (!_friendInfo.friendList) _friendInfo.friendList.emplace();
    switch (tab) {
        case TabType::Friend: return &*_friendInfo.friendList;
        case TabType::Search: return &_friendInfo.recommendFriend;
        case TabType::Request: return &_friendInfo.acceptFriendList;
        default: return nullptr;
    }
}

FriendShip* FriendPop::FriendShipWith(int64_t uid) {
    // The pointer leads into _friendInfo, so it must not be kept over a co_await: a new answer
    // replaces the whole list.
    const auto found = std::ranges::find(_friendInfo.friendShip, uid, &FriendShip::uid);
    return found != _friendInfo.friendShip.end() ? &*found : nullptr;
}

/// From the list that is shown.
void FriendPop::Remove(int64_t uid) {
    std::vector<FriendInfo>* const list = GetFriendListByTab(tabType);
    if (list && std::erase_if(*list, [=](const FriendInfo& one) { return one.uid == uid; }) > 0) RefreshUI(false);
}

// What it shows

void FriendPop::Enter(bool) {
    Hide(panels);
    // OnSelectTab skips the tab that equals tabType. With None no tab is skipped, so the first one
    // is drawn again even if it was open last time.
    tabType = TabType::None;
    tabGroup->Select_Tab(0);
    const bool isLinked = MyPlayerData().profile.connectedFacebook;
    if (isLinked) Write(facebookStateText, Text(StringId::Str_ToastMsgFriend_FBPeristalsis));
    ShowDay();
}

void FriendPop::ShowDay() {
    Write(helperCntText,
          Text(StringId::Str_UI_HelperToolTip_DailyLimit, _friendInfo.receiveHelperRewardCnt, MostFriends()));
    helperGauge->value = float(_friendInfo.receiveHelperRewardCnt);
    helperGauge->max = float(MostFriends());
    // An earlier countdown has to end first, or two of them would write the same label.
    co.Stop();
    co = StartRoutine(StartCountdown());
}

/// Its lists are old.
Routine FriendPop::CR_AskAgain() {
    auto friends = co_await Ask<PacketEnum::FrendInfo>();
    if (!friends) co_return;
    setServerData(std::move(*friends));
    ShowDay();
    RefreshUI(false);
}

void FriendPop::OnSelectTab(int32_t index) {
    if (TabType(index) == tabType) return;
    // The tab group must keep the order of FriendTab: 0 is Friend, 1 Search, 2 Request, 3
    // TimeLine.
    tabType = TabType(index);
    if (tabType == TabType::Search) TutorialManager::ClearQuest(TutorialManager::eQuest::AcceptFriend, 1);
    RefreshUI(true);
}

void FriendPop::RefreshUI(bool resetScroll) {
    // What belongs to single tabs is hidden first, then the tab's method shows its own part. A new
    // part left out here would stay visible on the other tabs.
    Hide(friendListScroll, searchScroll, timeLineListScroll, searchPanel, sendKeyButton, findFriendPanel,
         friendListEmptyIndicator, searchListEmptyIndicator, timeLineListEmptyIndicator);
    switch (tabType) {
        case TabType::Friend:
        case TabType::Request: ShowPlayers(resetScroll); break;
        case TabType::Search: ShowSearch(resetScroll); break;
        case TabType::TimeLine: ShowTimeLine(resetScroll); break;
        default: break;
    }
    UpdateFriendCount();
}

void FriendPop::ShowPlayers(bool resetScroll) {
    const std::vector<FriendInfo>& players = *GetFriendListByTab(tabType);
    const bool isFriends = tabType == TabType::Friend;
    Show(friendListScroll, !players.empty());
    // One friend not yet greeted is enough for the button. all_of is true for an empty list, so
    // without friends it stays hidden.
    Show(sendKeyButton, isFriends && !std::ranges::all_of(players, &FriendInfo::isSendKey));
    Show(friendListEmptyIndicator, players.empty());
    Write(emptyText, Text(isFriends ? StringId::Str_UI_Friend_HaveNoFirend : StringId::Str_UI_Friend_HaveNoRequest));
    const auto fill = [tab = tabType](ItemFriend& row, const FriendInfo& player) { row.SetData(tab, player); };
    Fill(friendListScroll, players, fill, {.isFromTop = resetScroll});
}

void FriendPop::ShowSearch(bool resetScroll) {
    Show(searchPanel);
    Show(searchScroll);
    if (resetScroll) searchScroll->SetPosition({});
    const auto fill = [](ItemFriend& row, const FriendInfo& player) { row.SetData(TabType::Search, player); };
    Fill(recommendFriendItems, _friendInfo.recommendFriend, fill);
    Show(searchListEmptyIndicator, _friendInfo.recommendFriend.empty());
}

void FriendPop::ShowTimeLine(bool resetScroll) {
    const std::vector<PlunderLog>& log = MyPlayerData().Get<SubPlayerData_GameInfo>().PlunderLogList();
    Show(timeLineListScroll, !log.empty());
    Show(timeLineListEmptyIndicator, log.empty());
    Fill(timeLineListScroll, log, &CompGUIPop_ActivityLogItem::Init, {.isFromTop = resetScroll});
}

void FriendPop::UpdateFriendCount() {
    const bool isFriends = tabType == TabType::Friend;
    Show(friendNotiGroup, isFriends);
    Write(friendCountText, Format("{0}/{1}", {GetFriendListByTab(TabType::Friend)->size(), MostFriends()}));
    Show(resetTimeText, isFriends);
}

std::string FriendPop::FormatHMS(int32_t total) {
    return Text(StringId::Str_UI_DragonSummon_PopShopResetTime) + ClockText(TimeSpan::FromSeconds(total));
}

/// It only shows the time: at its end nothing is asked.
Routine FriendPop::StartCountdown() {
    for (int32_t left = 1; left > 0;) {
        // Worked out anew from the deadline each time, so that late wake-ups don't add up. It
        // rounds up: 0.4 seconds left show as 1, and 0.6 past the deadline give 0, which is
        // written before the loop ends. A whole second past it, nothing is written.
        left = int32_t(std::ceil(_resetAt - Clock(unscaled)));
        if (left < 0) co_return;
        Write(resetTimeText, FormatHMS(left));
        if (unscaled)
            co_await RealSeconds(1);
        else
            co_await Seconds(1);
    }
}

// What can be done with a player

Routine FriendPop::OnClickFriend(Ref<ItemFriend> row) {
    if (tabType != TabType::Friend) co_return;
    PlayerCardData card = row->profileItem->Card();
    card.uid = row->Info().uid;
    // Taken before the wait, since a refresh may give the row to another player meanwhile.
    const std::string name = ItemFriend::NameOf(row->Info());
    const auto answer = co_await Ask<PacketEnum::ProfileInfo>({.targetUid = card.uid});
    if (!answer || !answer->profileInfo) co_return;
    card.Take(*answer->profileInfo);
    card.nick = name;
    const FriendShip* known = FriendShipWith(card.uid);
    popFriendly->Show(card, known ? known->point : 0, known ? known->lv : 0);
}

void FriendPop::NoteGreeting(FriendInfo& friendInfo) {
    friendInfo.isSendKey = true;
    // The points exist twice, in the friend's entry and in the friendship that feeds the card.
    // Both go up by one, say from 4 to 5, or list and card would differ.
    ++friendInfo.point;
    if (FriendShip* known = FriendShipWith(friendInfo.uid)) ++known->point;
}

Routine FriendPop::OnClickSendKey(Ref<ItemFriend> row) {
    // Only this copy is marked, so the row shows the gift as sent at once while the cache stays as
    // it was. After a failure RefreshUI draws from the cache and takes the mark back.
    FriendInfo sent = row->Info();
    sent.isSendKey = true;
    row->SetData(tabType, sent);
    if (!co_await Ask<PacketEnum::SendKey>({.targetUid = sent.uid})) co_return RefreshUI(false);
    for (FriendInfo& one : *_friendInfo.friendList) {
        if (one.uid == sent.uid) NoteGreeting(one);
    }
    RefreshUI(false);
    Tell(StringId::Str_UI_Friend_SendSlotTicket);
}

Routine FriendPop::OnClickRequest(Ref<ItemFriend> row) {
    const int64_t uid = row->Info().uid;
    const eProfileState state = row->Info().profile.value_or(Profile()).GetState();
    if (state == eProfileState::Friend) co_return Tell(StringId::Str_UI_Friend_AlreadyFriend);
    if (state == eProfileState::Request)
        co_return Toast(Text(StringId::Str_UI_Friend_AlreadyRequest, ItemFriend::NameOf(row->Info())));
    const auto answer = co_await Ask<PacketEnum::RequestFriend>({.targetUid = uid});
    // The answer may already name him as a friend, hence the two texts. The lists are left alone
    // here, as OnReceive updates them for this packet.
    if (answer)
        Tell(answer->IsFriend(uid) ? StringId::Str_ToastMsgFriend_Accept : StringId::Str_ToastMsgFriend_Request);
}

/// He may also have asked on a player's card, which lies over the lists. A refusal shows that these are old: the other
/// has ended their friendship, or asks no more.
void FriendPop::OnReceive(PacketEnum packet, const IRequest& request, const ResBasic& answer) {
    if (answer.status != 0 && (packet == PacketEnum::SendKey || packet == PacketEnum::Accept))
        StartRoutine(CR_AskAgain());
    if (packet != PacketEnum::RequestFriend || answer.status != 0) return;
    const int64_t uid = static_cast<const ReqRequestFriend&>(request).targetUid;
    const auto& friends = static_cast<const ResFriendInfo&>(answer);
    // Only a friendship made at once replaces the cache. The erase comes after it, since
    // setServerData replaces the recommendations as well.
    if (friends.IsFriend(uid)) setServerData(friends);
    std::erase_if(_friendInfo.recommendFriend, [=](const FriendInfo& one) { return one.uid == uid; });
    RefreshUI(false);
}

Routine FriendPop::OnClickAccept(Ref<ItemFriend> row) {
    const auto answer = co_await Ask<PacketEnum::Accept>({.targetUid = row->Info().uid});
    if (!answer) co_return;
    // Accepting brings whole new lists, so nothing is patched. The running countdown reads the new
    // deadline at its next step.
    setServerData(*answer);
    RefreshUI(false);
    Tell(StringId::Str_ToastMsgFriend_Accept);
}

Routine FriendPop::OnClickRefuse(Ref<ItemFriend> row) {
    const int64_t uid = row->Info().uid;
    if (!co_await Ask<PacketEnum::Refuse>({.targetUid = uid})) co_return;
    Remove(uid);
    Tell(StringId::Str_ToastMsgFriend_Refuse);
}

void FriendPop::OnClickDelete(Ref<ItemFriend> row) {
    _toDelete = row->Info().uid;
    Write(deleteNameText, ItemFriend::NameOf(row->Info()));
    Show(deletePop);
}

Routine FriendPop::OnClickConfirmDelete() {
    Hide(deletePop);
    // A copy, because another tap on delete can change _toDelete during the wait.
    const int64_t uid = _toDelete;
    if (!co_await Ask<PacketEnum::Delete>({.targetUid = uid})) co_return;
    Remove(uid);
    Tell(StringId::Str_ToastMsgFriend_Delete);
}

void FriendPop::OnClickCancelDelete() { Hide(deletePop); }

// And besides

Routine FriendPop::OnClickSendAll() {
    const auto answer = co_await Ask<PacketEnum::SendKey>({.targetUid = 0});
    if (!answer) {
        const bool isLimit = answer.IsAnswered() && answer->GetResult() == eStatus::GreetLimitReached;
        co_return Tell(isLimit ? StringId::Str_Toast_GreetingReset : StringId::Str_ToastMsgFriend_Fail);
    }
    const auto hasLeft = [&](const FriendInfo& one) { return answer->friendList && !answer->IsFriend(one.uid); };
    std::erase_if(*_friendInfo.friendList, hasLeft);
    for (FriendInfo& one : *_friendInfo.friendList) {
        // Friends greeted before are passed over, or they would gain a second point: from 5 and 2,
        // with the first already greeted, come 5 and 3.
        if (!one.isSendKey) NoteGreeting(one);
    }
    RefreshUI(false);
}

Routine FriendPop::OnClickSearch() {
    const std::string code = codeInputField->text;
    if (code.empty()) co_return Tell(StringId::Str_ToastMsgFriend_InputFriendCode);
    const auto answer = co_await Ask<PacketEnum::Find>({.code = code});
    if (!answer) co_return Tell(StringId::Str_ToastMsgFriend_Fail);
    if (answer->findFriend && answer->findFriend->uid == MyPlayerData().uid)
        co_return Tell(StringId::Str_ToastMsg_MyInfo);
    Show(findFriendPanel, answer->findFriend.has_value());
    if (!answer->findFriend) co_return Tell(StringId::Str_ToastMsgFriend_CantFindFriendInfo);
    // The found player is kept in this row and not in the cache, so the next RefreshUI hides him.
    findFriendPanel->GetComponentInChildren<ItemFriend>(Search::AlsoInactive)->SetData(tabType, *answer->findFriend);
}

void FriendPop::OnClickFacebook() {
    if (MyPlayerData().profile.connectedFacebook) return Toast(Text(StringId::Str_ToastMsgFriend_AlreadyFBPeristalsis));
    FacebookService::Instance()->SetFacebookProfile(
        {}, {this, [this] {
                 if (FacebookService::IsLoggedIn())
                     Write(facebookStateText, Text(StringId::Str_ToastMsgFriend_FBPeristalsis));
             }});
}

void FriendPop::OnClickInvite() { invitePop->Show(_friendInfo.inviteCnt); }
// Goes through the group: with tabType set directly, OnSelectTab would take the tab for the
// current one and skip it.
void FriendPop::OnClickFind() { tabGroup->Select_Tab(int32_t(TabType::Search)); }
