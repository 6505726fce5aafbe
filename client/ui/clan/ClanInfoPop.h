#pragma once

#include "client/ui/clan/ClanHead.h"
#include "client/ui/framework/Screen.h"

class CompGUITabGroup;

/// Another clan: its card and its members, and the way into it.
class ClanInfoPop : public Component {
public:
    struct Change {
        std::vector<ClanInfo> pendingList;  // the player's requests from now on
        ClanInfo clan;
        bool isAuto = false, isJoin = false;  // he is in it at once; he has asked, and not withdrawn
    };

    void SetData(ClanInfo clan, bool isPendingList, Callback<Change> onChange);

private:
    enum TabType { Info, Member, None = 99 };

    void OnSelectTab(int32_t index);
    Routine CR_LoadMembers();
    void ShowMembers() const;
    Routine OnClickJoin();
    Routine OnClickCancelJoin();
    void OnClickClose() const { Object().SetActive(false); }
    void End(Change change);

    ClanHead card;
    Ref<CompGUITabGroup> tabGroup;
    Ref<GameObject> infoGroup, memberGroup;
    Ref<CompGUIScrollPooling> memberList;
    Ref<Button> joinButton, cancelButton;

    ClanInfo _clanInfo;
    std::vector<Profile> _members;
    Callback<Change> _callBack;
    TabType _tabState = None;

    FIELDS(ClanInfoPop, card, tabGroup, infoGroup, memberGroup, memberList, joinButton, cancelButton);
    ACTIONS(ClanInfoPop, OnSelectTab, OnClickJoin, OnClickCancelJoin, OnClickClose);
};
