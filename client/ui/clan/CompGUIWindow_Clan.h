#pragma once

#include "client/ui/clan/ClanHead.h"
#include "client/ui/framework/CompGUIWindow.h"

class ClanList;
class ClanMain;
class ClanMaker;
class ClanRaid;
class ClanSkill;
class CompGUITabGroup;
class CompGUI_ItemGroup;
class Label;

/// The clan's hall. Who is in no clan sees those of others, or founds his own.
class CompGUIWindow_Clan : public CompGUIWindow {
public:
    static constexpr WindowId kWindow = WindowId::Clan;
    enum class TabType { Main, Join, Create, Skill, Raid, None = 99 };

    TabType ResolveTab = TabType::None;  // that it opens with, once

    void Enter(bool isBack) override;
    void ReEnter() override { SetTabs(); }
    void BeginDay() override;
    void Exit() override;

private:
    void SetTabs();
    void ShowTabs() const;
    void OnSelectTab(int32_t index);
    Routine CR_ShowMain();
    Routine CR_ShowRaid(TabType before);
    Routine CR_CheckIn();
    void OnClickAttendacneReward() const;
    void ShowRemainTime() const;

    void CallBackJoin(ClanInfo clan, bool isAuto);
    void CallBackLeave();

    Ref<CompGUITabGroup> tapGroup;  // one tab for each TabType
    Ref<ClanMain> clanMain;
    Ref<ClanList> clanList;
    Ref<ClanMaker> clanMaker;
    Ref<ClanSkill> clanSkill;
    Ref<ClanRaid> clanRaid;
    Ref<GameObject> timeGroup;
    Ref<Label> timeText;
    Ref<GameObject> attendancePop;
    Ref<CompGUI_ItemGroup> attendanceRewardsGroup;
    std::vector<Ref<GameObject>> panels;  // that lie over the pages

    TabType tabType = TabType::None;
    bool rankListUpdate = false;  // the list of clans is older than what the player has done since

    FIELDS(CompGUIWindow_Clan, tapGroup, clanMain, clanList, clanMaker, clanSkill, clanRaid, timeGroup, timeText,
           attendancePop, attendanceRewardsGroup, panels);
    ACTIONS(CompGUIWindow_Clan, OnSelectTab, OnClickAttendacneReward);
};
