/*
 * Finds the terms for changing a dragon by its rarity and evolution step together; null when no
 * row has both.
 */
#include "client/data/tables/dragons/SubTable_CharacterChange.h"

TABLE(SubTable_CharacterChange);

const SubTableItem_CharacterChange* SubTable_CharacterChange::Get_ItemByRarity(RarityId rarityId,
                                                                               std::string_view evolutionId) const {
    return FindIf([&](const Row& row) { return row.rarityId == rarityId && row.evolutionId == evolutionId; });
}
