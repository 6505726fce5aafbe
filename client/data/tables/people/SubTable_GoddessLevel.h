#pragma once

#include "client/DOduradira/SharedWithServer/Define/DragonTypes.h"
#include "client/data/tables/Table.h"

/// A level of the tamer, and how far it lets dragons grow.
struct SubTableItem_GoddessLevel {
    int32_t goddessLevel = 0;
    int32_t stageIndex = 0;  // that reaches it, from 0
    int32_t commonDragonLimitLevel = 0, uncommonRareDragonLimitLevel = 0, uncommonEpicDragonLimitLevel = 0,
            uncommonLegendaryDragonLimitLevel = 0, uncommonChronicleDragonLimitLevel = 0;
    std::string_view rewardRandomBoxId;  // empty for none
    int32_t rewardMultiply = 0;

    int32_t StageNum() const { return stageIndex + 1; }
    /// 1 for what has no column.
    int32_t Get_CharacterLimitLevel(CharacterType type, RarityId rarityId) const;
    FIELDS(SubTableItem_GoddessLevel, goddessLevel, stageIndex, commonDragonLimitLevel, uncommonRareDragonLimitLevel,
           uncommonEpicDragonLimitLevel, uncommonLegendaryDragonLimitLevel, uncommonChronicleDragonLimitLevel,
           rewardRandomBoxId, rewardMultiply);
};

class SubTable_GoddessLevel : public KeyedTable<&SubTableItem_GoddessLevel::goddessLevel> {
public:
    /// 1 for a level without a row.
    int32_t Get_CharacterLimitLevel(int32_t goddessLevel, CharacterType type, RarityId rarityId) const;
    /// The first level that lets such a dragon grow further, else the last; 0 when there is none at all.
    int32_t Get_NeedGoddessLevel(int32_t characterLevel, CharacterType type, RarityId rarityId) const;
};
