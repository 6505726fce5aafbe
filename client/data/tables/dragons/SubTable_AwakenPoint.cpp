/*
 * Finds what a copy is worth by rarity and element together; the result is null when no row has
 * both.
 */
#include "client/data/tables/dragons/SubTable_AwakenPoint.h"

TABLE(SubTable_AwakenPoint, .columns = {{"GetPoint", "point"}});

const SubTableItem_AwakenPoint* SubTable_AwakenPoint::Get_ItemByRarity(RarityId rarityId,
                                                                       std::string_view attributeId) const {
    return FindIf([&](const Row& row) { return row.rarity == rarityId && row.attribute == attributeId; });
}
