#pragma once

#include "client/data/tables/summons/SubTable_Rune.h"

class Dice;

/// What a summon of runes can bring, by the odds that the player is shown.
class RuneUrn {
public:
    explicit RuneUrn(const Table& table);

    /// For a player who has summoned so many before.
    const SubTableItem_Rune& Draw(Dice& dice, int32_t summonsBefore) const;

private:
    struct Level {
        int32_t needCount = 0;
        size_t index = 0;
    };

    size_t LevelAt(int32_t summons) const;

    const Table& _table;
    std::vector<Level> _levels;  // the lowest first
    OrderedMap<RuneRarity, std::vector<const SubTableItem_Rune*>> _runes;
};
