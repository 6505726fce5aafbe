#pragma once

#include "client/data/tables/events/PassStep.h"
#include "client/net/records/EventPassInfo.h"
#include "engine/Component.h"
#include "engine/layout/LayoutRole.h"

class Button;
class CompGUIStateGroup;
class CompGUI_Item;
class Label;
class Slider;
struct SubTableItem_DragonPassMission;

/// What the player has reached in an event pass.
struct EventPassProgress {
    std::array<std::vector<int32_t>, PassStep::kTracks> states;
    std::array<bool, PassStep::kTracks> isBought = {true};
    int64_t point = 0;
    std::vector<QuestInfo> quests;
};

class CompGUIEventPassItem : public Component {
public:
    enum class eStat { Normal, Dim, Reciptable, Locked };

    Event<int32_t /*track, from 1*/, int32_t /*step*/> onClickStep;

    void Set(const PassStep& row, int32_t index, const EventPassProgress& progress);
    void ShowUnLockFX() const;
    int32_t Step() const { return step; }

private:
    void OnClickTrack(int32_t type) { onClickStep.Raise(type, step); }

    Ref<Label> stepText;
    std::vector<Ref<CompGUIStateGroup>> itemStats;  // each list by track
    std::vector<Ref<CompGUI_Item>> items;
    Ref<CompGUIStateGroup> idxStateGroup;  // Active, Inactive
    int32_t step = 0;

    FIELDS(CompGUIEventPassItem, onClickStep, stepText, itemStats, items, idxStateGroup);
    ACTIONS(CompGUIEventPassItem, OnClickTrack);
};
NAMES(CompGUIEventPassItem::eStat, Normal, Dim, Reciptable, Locked);

/// A mission that earns points for an event pass.
class CompGUIEventMissionItem : public Component, public HasLayoutRole {
public:
    /// Without a quest nothing is done yet.
    void Set(const SubTableItem_DragonPassMission& row, const QuestInfo* quest);
    int32_t MissionId() const { return _id; }

    LayoutRole RoleInLayout() const override { return LayoutRole::Line; }

private:
    Ref<Label> questText, questConditionText;
    std::vector<Ref<CompGUI_Item>> items;
    Ref<Slider> gauge;
    Ref<Button> buttonReceive;
    Ref<CompGUIStateGroup> stateGroup;  // notcomplete, complete, clamed
    int32_t _id = 0;

    FIELDS(CompGUIEventMissionItem, questText, questConditionText, items, gauge, buttonReceive, stateGroup);
};
