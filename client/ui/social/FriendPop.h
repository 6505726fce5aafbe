#pragma once

#include "client/net/commands/FriendCommands.h"
#include "client/ui/framework/CompGUIWindow.h"
#include "client/ui/social/ItemFriend.h"

class CompGUITabGroup;
class InviteFriendPop;
class PopFriendly;

/// Friends, new ones, and what others have done to the player's nest. Whoever opens it has asked the server.
class FriendPop : public CompGUIWindow {
public:
    static constexpr WindowId kWindow = WindowId::Friend;
    using TabType = FriendTab;

    TabType tabType = TabType::None;

    void setServerData(ResFriendInfo info);
    void Enter(bool isBack) override;
    void BeginDay() override { StartRoutine(CR_AskAgain()); }
    void OnReceive(PacketEnum packet, const IRequest& request, const ResBasic& answer) override;

    /// The rest of a day: "Resets in 59:59".
    static std::string FormatHMS(int32_t total);

private:
    std::vector<FriendInfo>* GetFriendListByTab(TabType tab);
    FriendShip* FriendShipWith(int64_t uid);
    void NoteGreeting(FriendInfo& friendInfo);
    void Remove(int64_t uid);

    Routine CR_AskAgain();
    /// What is left of today, and what helpers have earned him.
    void ShowDay();
    void OnSelectTab(int32_t index);
    void RefreshUI(bool resetScroll);
    void ShowPlayers(bool resetScroll);
    void ShowSearch(bool resetScroll);
    void ShowTimeLine(bool resetScroll);
    void UpdateFriendCount();
    Routine StartCountdown();

    // Of a row
    Routine OnClickFriend(Ref<ItemFriend> row);
    Routine OnClickSendKey(Ref<ItemFriend> row);
    Routine OnClickRequest(Ref<ItemFriend> row);
    Routine OnClickAccept(Ref<ItemFriend> row);
    Routine OnClickRefuse(Ref<ItemFriend> row);
    void OnClickDelete(Ref<ItemFriend> row);

    Routine OnClickConfirmDelete();
    void OnClickCancelDelete();
    Routine OnClickSendAll();
    Routine OnClickSearch();
    void OnClickFacebook();
    void OnClickInvite();
    void OnClickFind();

    Ref<CompGUITabGroup> tabGroup;
    Ref<CompGUIScrollPooling> friendListScroll, timeLineListScroll;  // the first has friends or requests
    Ref<ScrollView> searchScroll;
    Ref<GameObject> searchPanel, sendKeyButton, findFriendPanel;
    std::vector<Ref<ItemFriend>> recommendFriendItems;
    Ref<InputField> codeInputField;
    Ref<GameObject> friendListEmptyIndicator, searchListEmptyIndicator, timeLineListEmptyIndicator;
    Ref<Label> emptyText, facebookStateText, resetTimeText, helperCntText, friendCountText;
    Ref<Gauge> helperGauge;  // of today's rewards for helpers
    Ref<GameObject> friendNotiGroup, inviteRewardObj, deletePop;
    Ref<Label> deleteNameText;
    Ref<PopFriendly> popFriendly;
    Ref<InviteFriendPop> invitePop;
    std::vector<Ref<GameObject>> panels;  // these three, that lie over the lists
    bool unscaled = true;                 // the countdown goes by real time

    ResFriendInfo _friendInfo;
    double _resetAt = 0;  // by the clock of the countdown
    RoutineHandle co;
    int64_t _toDelete = 0;

    FIELDS(FriendPop, tabGroup, friendListScroll, timeLineListScroll, searchScroll, searchPanel, sendKeyButton,
           findFriendPanel, recommendFriendItems, codeInputField, friendListEmptyIndicator, searchListEmptyIndicator,
           timeLineListEmptyIndicator, emptyText, facebookStateText, resetTimeText, helperCntText, friendCountText,
           helperGauge, friendNotiGroup, inviteRewardObj, deletePop, deleteNameText, popFriendly, invitePop, panels,
           unscaled);
    ACTIONS(FriendPop, OnSelectTab, OnClickFriend, OnClickSendKey, OnClickRequest, OnClickAccept, OnClickRefuse,
            OnClickDelete, OnClickConfirmDelete, OnClickCancelDelete, OnClickSendAll, OnClickSearch, OnClickFacebook,
            OnClickInvite, OnClickFind);
};
