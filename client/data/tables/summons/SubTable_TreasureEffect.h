#pragma once

#include "client/data/player/goods/ItemInfo.h"
#include "client/data/tables/Table.h"
#include "client/data/tables/dragons/Stat.h"

/// One step of a dragon line's treasure: what it takes and what it gives.
struct SubTableItem_TreasureEffect {
    std::string_view dragonId;  // of the line
    int32_t step = 0, needTreasureCount = 0, needTreasureStoneCount = 0;
    std::array<ItemInfo, 2> upgradeItems = {};
    int32_t upgradeProbability = 0, addProbability = 0;  // of 10,000
    StatType statType = StatType::Damage;
    float statValue = 0;
    StatType holdEffectStatType = StatType::Damage;
    float holdEffectStatValue = 0;
    int32_t extraSkill = 0;
    std::string_view extraSkillDesc;
    int32_t synergyLevel = 0;
    std::string_view synergyDesc;
    FIELDS(SubTableItem_TreasureEffect, dragonId, step, needTreasureCount, needTreasureStoneCount, upgradeItems,
           upgradeProbability, addProbability, statType, statValue, holdEffectStatType, holdEffectStatValue, extraSkill,
           extraSkillDesc, synergyLevel, synergyDesc);
};

class SubTable_TreasureEffect : public GroupedTable<&SubTableItem_TreasureEffect::dragonId> {
public:
    /// Those that a line's treasure has reached at this level.
    std::span<const Row* const> StepsUpTo(std::string_view dragonId, int32_t treasureLevel) const;
    /// What all of these add, by these fields.
    Stat SumUpTo(std::string_view dragonId, int32_t treasureLevel, StatType Row::* type, float Row::* value) const;
    /// The largest that these have in this field, at least 0.
    int32_t BestUpTo(std::string_view dragonId, int32_t treasureLevel, int32_t Row::* field) const;
};
