#pragma once

#include "client/data/tables/summons/SubTable_RuneSummonLevel.h"
#include "client/ui/runes/Runes.h"

class CompGUI_Item;
struct ItemInfo;

/// The level of the player's summons. Each level has a reward, and he takes one after another.
class CompGUIRuneSummonGauge : public LevelGauge {
public:
    /// In the order of their needs.
    void Set(std::vector<const SubTableItem_RuneSummonLevel*> levels);
    void UpdateLevel(int64_t summonCount);

    Event<> OnRewardClaimed;

private:
    std::vector<ItemInfo> RewardOf(int32_t levelId) const;
    void UpdateRewardItem() const;
    Routine OnReward();

    Ref<CompGUI_Item> rewardItem;       // the next one
    Ref<CompGUIStateGroup> stateGroup;  // Normal, RewardAvailable
    std::vector<const SubTableItem_RuneSummonLevel*> _levels;

    FIELDS(CompGUIRuneSummonGauge, OnRewardClaimed, rewardItem, stateGroup);
    ACTIONS(CompGUIRuneSummonGauge, OnReward);
};
