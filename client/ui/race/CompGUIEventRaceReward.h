#pragma once

#include "client/ui/race/CompGUIWindow_EventRace.h"
#include "client/ui/views/CompGUIView.h"

class CompElementGroup;
class CompGUIScrollPooling;
class CompGUIStateGroup;
class CompGUITabGroup;
class EventRaceMainRankItem;
class Label;

/// What the season's ranking wins, and what the places of each race pay.
class CompGUIEventRaceReward : public CompGUIEventRaceBasic {
public:
    enum class TabType { Rank, Reward };

    void Open(const std::any& param) override;

private:
    void OnTabSelected(int32_t index);
    void SelectTab();

    Ref<CompGUIScrollPooling> scrollPooling;
    Ref<EventRaceMainRankItem> myRankingItem;
    Ref<CompGUITabGroup> tabGroup;
    Ref<GameObject> contentRank, contentReward;
    Ref<CompGUIStateGroup> rankGroup, rewardGroup;  // of the tabs: normal, dim
    Ref<CompElementGroup> elementGroup;
    int64_t _eventId = 0;  // of the season; 0 without one
    TabType _tabType = TabType::Rank;

    FIELDS(CompGUIEventRaceReward, scrollPooling, myRankingItem, tabGroup, contentRank, contentReward, rankGroup,
           rewardGroup, elementGroup);
    ACTIONS(CompGUIEventRaceReward, OnTabSelected);
};
