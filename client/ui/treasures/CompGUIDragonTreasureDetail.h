#pragma once

#include "client/DOduradira/SharedWithServer/Define/StatType.h"
#include "client/ui/views/CompGUIView.h"

class CompElementGroup;
class CompGUIScrollPooling;
class DataCharacter;
class DragonTreasureEffectView;
struct SubTableItem_TreasureEffect;

/// All steps of a dragon's treasure, and what those reached give together.
class CompGUIDragonTreasureDetail : public CompGUIView {
public:
    /// What several steps give of one stat.
    struct StatTotalEntry {
        StatType statType = {};
        float totalValue = 0;
    };
    /// In the order in which they first appear; to the dragon itself, or to all.
    static std::vector<StatTotalEntry> BuildStatTotals(const std::vector<const SubTableItem_TreasureEffect*>& unlocked,
                                                       bool isEquip);

    void Set(const DataCharacter& dragon);
    void Close();
    void Refresh() override;

    void OnDisable() override;

private:
    void RefreshCurrentLevelSummary(std::vector<const SubTableItem_TreasureEffect*> unlocked);
    void ShowStep(DragonTreasureEffectView& step, const SubTableItem_TreasureEffect* row);
    /// Closes it instead while it is open, whoever has opened it.
    void ToggleToolTip(bool isSkill, int32_t level, std::string_view descStringId);
    void ResetToolTip();

    Ref<CompGUIScrollPooling> treasureGradeListRoot;
    Ref<GameObject> toolTipObj, toolTipSkillObj, toolTipSynergyObj;
    Ref<Label> toolTipDragonNameText, toolTipLevelText, toolTipDescText;
    Ref<CompElementGroup> treasureEquipListRoot, treasureHoldStatListRoot;
    Ref<DragonTreasureEffectView> skill, synergy;  // the latest of each

    Ref<const DataCharacter> dataCharacter;

    FIELDS(CompGUIDragonTreasureDetail, treasureGradeListRoot, toolTipObj, toolTipSkillObj, toolTipSynergyObj,
           toolTipDragonNameText, toolTipLevelText, toolTipDescText, treasureEquipListRoot, treasureHoldStatListRoot,
           skill, synergy);
};
