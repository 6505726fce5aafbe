#pragma once

#include "client/DOduradira/SharedWithServer/Define/DragonTypes.h"
#include "client/data/tables/Table.h"

/// What it costs and yields to change a dragon of one rarity and step.
struct SubTableItem_CharacterChange {
    std::string_view id;
    RarityId rarityId = RarityId::None;
    std::string_view evolutionId, costAssetId;
    int32_t costAssetCount = 0;
    std::string_view rewardAssetId;
    int32_t rewardAssetCount = 0;
    FIELDS(SubTableItem_CharacterChange, id, rarityId, evolutionId, costAssetId, costAssetCount, rewardAssetId,
           rewardAssetCount);
};

class SubTable_CharacterChange : public KeyedTable<&SubTableItem_CharacterChange::id> {
public:
    const Row* Get_ItemByRarity(RarityId rarityId, std::string_view evolutionId) const;
};
