#pragma once

#include "client/net/commands/PassCommands.h"
#include "client/ui/framework/states/GUIState.h"
#include "engine/Component.h"
#include "engine/layout/LayoutRole.h"

class Button;
class CompGUIStateGroup;
class CompGUI_Item;
class Label;
class Slider;
struct SubTableItem_DragonPass;
struct SubTableItem_DragonPassMission;

/// A step of the dragon pass: a free reward, its number on the road, and a premium reward.
class DragonPassItem : public Component {
public:
    enum Kind : int32_t { kNormal = 1, kPremium, kUnlock };

    Event<int32_t /*step*/, int32_t /*a Kind*/> OnClickEvent;

    void SetData(const SubTableItem_DragonPass& row, int32_t index, const ResDragonPassInfo& pass, bool showCost);
    /// When the player has bought it.
    void ShowUnlock() const;
    int32_t Index() const { return _index; }

private:
    struct RewardInfo {
        Ref<CompGUI_Item> item;
        Ref<CompGUIStateGroup> state;  // Normal, Takable, Taked
        Ref<Button> button;
        FIELDS(RewardInfo, item, state, button);
    };

    static void Show(const RewardInfo& slot, ItemInfo prize, int32_t state);
    void OnClickNormal();
    void OnClickPremium();
    void OnClickCost() { OnClickEvent.Raise(_index + 1, kUnlock); }
    void OfferUnlock();

    Ref<Label> idxText, costText;
    Ref<GameObject> objCost;
    Ref<CompGUIStateGroup> pointStateGroup, idxStateGroup;  // Enough, NotEnough; Active, Inactive
    GUIState unpaidLook;                                    // of the premium reward, over its state
    RewardInfo normalRewardInfo, passRewardInfo;

    int32_t _index = 0, _progress = 0;  // the latter is the first closed step
    int32_t _normalState = 0, _premiumState = 0;
    bool _isPremium = false;

    FIELDS(DragonPassItem, OnClickEvent, idxText, costText, objCost, pointStateGroup, idxStateGroup, unpaidLook,
           normalRewardInfo, passRewardInfo);
    ACTIONS(DragonPassItem, OnClickNormal, OnClickPremium, OnClickCost);
};

/// A mission that earns points for the pass.
class DragonPassMissionItem : public Component, public HasLayoutRole {
public:
    /// Without a quest nothing is done yet.
    void SetData(const SubTableItem_DragonPassMission& row, const QuestInfo* quest);
    int32_t MissionId() const { return _id; }

    LayoutRole RoleInLayout() const override { return LayoutRole::Line; }

private:
    void OnClickNotComplete() const;

    Ref<Label> nameText, totalText, currCntText;
    Ref<Slider> progressSlider;
    Ref<CompGUIStateGroup> stateGroup;  // Disabled, Claim, Claimed
    std::vector<Ref<CompGUI_Item>> rewards;

    int32_t _id = 0;

    FIELDS(DragonPassMissionItem, nameText, totalText, currCntText, progressSlider, stateGroup, rewards);
    ACTIONS(DragonPassMissionItem, OnClickNotComplete);
};
