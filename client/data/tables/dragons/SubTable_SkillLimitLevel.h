#pragma once

#include "client/DOduradira/SharedWithServer/Define/DragonTypes.h"
#include "client/data/tables/Table.h"

/// How far the skills of one rarity can be levelled.
struct SubTableItem_SkillLimitLevel {
    RarityId rarityId = RarityId::None;
    std::array<int32_t, 8> levelArray = {};  // by evolution step
    FIELDS(SubTableItem_SkillLimitLevel, rarityId, levelArray);
};

class SubTable_SkillLimitLevel : public KeyedTable<&SubTableItem_SkillLimitLevel::rarityId> {
public:
    /// 0 for a rarity without a row. A step outside the list counts as its nearest end.
    int32_t Get_SkillLimitLevel(RarityId rarityId, int32_t evolutionIndex) const;
};
