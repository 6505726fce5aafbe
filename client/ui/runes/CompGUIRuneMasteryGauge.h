#pragma once

#include "client/data/tables/summons/SubTable_RuneMastery.h"
#include "client/ui/runes/Runes.h"

/// How far the player has mastered runes, and what that gives to his dragons.
class CompGUIRuneMasteryGauge : public LevelGauge {
public:
    /// In the order of their needs.
    void Set(std::vector<const SubTableItem_RuneMastery*> levels);
    void UpdateLevel(int32_t sumLv);

    Ref<GameObject> info_obj;  // explains it

private:
    void UpdateMasteryTexts(const SubTableItem_RuneMastery* row) const;
    void OnInfo() { info_obj->SetActive(!info_obj->IsActive()); }

    Ref<Label> runeMateryTitle, runeMateryDesc;
    std::vector<const SubTableItem_RuneMastery*> _levels;

    FIELDS(CompGUIRuneMasteryGauge, info_obj, runeMateryTitle, runeMateryDesc);
    ACTIONS(CompGUIRuneMasteryGauge, OnInfo);
};
