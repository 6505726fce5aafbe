/*
 * Draws a rune in two throws: the rarity first, by chances for the player's summon level, and then
 * a rune of that rarity, by weights. The urn keeps pointers into the table, which must outlive it.
 */
#include "localserver/runes/RuneUrn.h"

#include <algorithm>

#include "client/data/tables/summons/SubTable_RuneSummon.h"
#include "client/data/tables/summons/SubTable_RuneSummonLevel.h"
#include "client/data/tables/summons/SubTable_RuneSummonRateGroup.h"
#include "localserver/realm/Dice.h"

RuneUrn::RuneUrn(const Table& table) : _table(table) {
    for (const auto& row : table.Get<SubTable_RuneSummonLevel>()) {
        size_t index = 0;
        if (ParseValue(row.id, index)) _levels.push_back({row.needCount, index});
    }
    std::ranges::sort(_levels, {}, &Level::needCount);
    for (const auto& rune : table.Get<SubTable_Rune>()) _runes[rune.rarity].push_back(&rune);
}

size_t RuneUrn::LevelAt(int32_t summons) const {
    // With needCounts 0, 10 and 50, 9 summons give the first level and 10 the second. Below the
    // lowest the index is 0.
    const auto beyond = std::ranges::upper_bound(_levels, summons, {}, &Level::needCount);
    return beyond != _levels.begin() ? std::prev(beyond)->index : 0;
}

const SubTableItem_Rune& RuneUrn::Draw(Dice& dice, int32_t summonsBefore) const {
    const size_t level = LevelAt(summonsBefore);
    const auto chanceOfRarity = [=](const SubTableItem_RuneSummon& row) {
        // A level beyond the row's last column uses the last.
        return row.levels.empty() ? 0 : row.levels[std::min(level, row.levels.size() - 1)];
    };
    const RuneRarity rarity = dice.Pick(_table.Get<SubTable_RuneSummon>(), chanceOfRarity).rarity;
    const auto& orders = _table.Get<SubTable_RuneSummonRateGroup>().Rows().front().orders;
    return dice.Pick(_runes.At(rarity), [&](const SubTableItem_Rune& rune) {
        const auto order = size_t(rune.order);
        // A rune whose order has no weight gets 0.
        return order < orders.size() ? orders[order] : 0;
    });
}
