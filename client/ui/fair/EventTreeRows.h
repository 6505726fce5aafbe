#pragma once

#include "client/net/commands/EventCommands.h"
#include "engine/Component.h"

class CompElementGroup;
class CompGUI_ItemGroup;
class CompGUIUserProfileItem;
class Label;
struct SubTableItem_EventSchedule;

/// A line of the tree's ranking.
class CompGUITreeRankItem : public Component {
public:
    /// A group below thirty players wins a share of the prizes.
    void Set(int32_t eventId, const EventRaceRankerInfo& item, const std::optional<Profile>& profile, int32_t groupCnt);

private:
    Ref<CompGUI_ItemGroup> itemGroup;
    Ref<CompGUIUserProfileItem> profileItem;
    Ref<Label> rankingText, nameText, scoreText;

    FIELDS(CompGUITreeRankItem, itemGroup, profileItem, rankingText, nameText, scoreText);
};

/// The seasons of the tree.
class EventTreeSchedulePopup : public Component {
public:
    void Show(const SubTableItem_EventSchedule& currentSeason);

private:
    void OnClickClose();

    Ref<CompElementGroup> itemGroup;

    FIELDS(EventTreeSchedulePopup, itemGroup);
    ACTIONS(EventTreeSchedulePopup, OnClickClose);
};
