/*
 * Answers two questions about the cap that the tamer's level puts on dragons: how high it is, and
 * which tamer level raises it past a given dragon level. Both rest on the row's own lookup, which
 * heeds the rarity for Uncommon alone.
 */
#include "client/data/tables/people/SubTable_GoddessLevel.h"

TABLE(SubTable_GoddessLevel);

int32_t SubTableItem_GoddessLevel::Get_CharacterLimitLevel(CharacterType type, RarityId rarityId) const {
    if (type == CharacterType::Common) return commonDragonLimitLevel;
    if (type != CharacterType::Uncommon) return 1;
    switch (rarityId) {
        case RarityId::Rare: return uncommonRareDragonLimitLevel;
        case RarityId::Epic: return uncommonEpicDragonLimitLevel;
        case RarityId::Legendary: return uncommonLegendaryDragonLimitLevel;
        case RarityId::Chronicle: return uncommonChronicleDragonLimitLevel;
        default: return 1;
    }
}

int32_t SubTable_GoddessLevel::Get_CharacterLimitLevel(int32_t goddessLevel, CharacterType type,
                                                       RarityId rarityId) const {
    const Row* row = Get_Item(goddessLevel);
    return row ? row->Get_CharacterLimitLevel(type, rarityId) : 1;
}

int32_t SubTable_GoddessLevel::Get_NeedGoddessLevel(int32_t characterLevel, CharacterType type,
                                                    RarityId rarityId) const {
    for (const Row& row : *this) {
        // The test is strict, since a dragon at its cap cannot grow: with caps of 10, 20 and 30,
        // level 20 leads to the third row. The rows must ascend for this to be the lowest such
        // level.
        if (row.Get_CharacterLimitLevel(type, rarityId) > characterLevel) return row.goddessLevel;
    }
    return empty() ? 0 : Rows().back().goddessLevel;
}
