#pragma once

#include "client/ui/clan/ClanHead.h"
#include "client/ui/framework/Screen.h"

class CompGUITabGroup;
class Slider;

/// The hall of the player's clan: its card, its members, and for its leader those who want to join.
class ClanMain : public Component {
public:
    /// It fills itself when it is shown. `onLeave` is called when he has left, or leads no more.
    void SetData(ClanInfo clan, Callback<> onLeave);

    void OnEnable() override;

private:
    enum TabType { Main, Member, None = 99 };

    void FitMemberList() const;
    void ShowLevel() const;
    void OnSelectTab(int32_t index);
    Routine CR_LoadMembers();
    void ShowMembers();
    void OnMemberGone(int64_t uid);

    Routine OnClickLeave();
    Routine OnClickPendingList();
    void ShowPending();
    void OnPendingGone(int64_t uid);
    void OnClosePending() const;
    void OnClanInfo() const;

    ClanHead card;
    Ref<CompGUITabGroup> tabGroup;
    Ref<GameObject> mainObj, memberObj, pendingPop, noPending;
    Ref<CompGUIScrollPooling> memberList, pendingList;
    Ref<Label> mainLvText, mainExpText;
    Ref<Slider> lvSlider;
    Ref<Button> pendingButton;

    ClanInfo _clanInfo;
    std::vector<Profile> _members, _pendingMembers;
    bool _isMaster = false;
    Callback<> _callBackLeave;
    TabType tabType = None;

    FIELDS(ClanMain, card, tabGroup, mainObj, memberObj, pendingPop, noPending, memberList, pendingList, mainLvText,
           mainExpText, lvSlider, pendingButton);
    ACTIONS(ClanMain, OnSelectTab, OnClickLeave, OnClickPendingList, OnClosePending, OnClanInfo);
};
