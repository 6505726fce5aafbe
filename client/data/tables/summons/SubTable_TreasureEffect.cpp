/*
 * Adds up what a treasure has gained. StepsUpTo cuts a line's steps at the level, and the other
 * two fold that span, one into a sum of stats and the other into a maximum.
 */
#include "client/data/tables/summons/SubTable_TreasureEffect.h"

#include <algorithm>

TABLE(SubTable_TreasureEffect,
      .columns = {{"UpgradeItemId_{0-1}", "upgradeItems.itemId"}, {"UpgradeItemCount_{0-1}", "upgradeItems.cnt"}});

std::span<const SubTableItem_TreasureEffect* const> SubTable_TreasureEffect::StepsUpTo(std::string_view dragonId,
                                                                                       int32_t treasureLevel) const {
    const auto steps = Get_Item(dragonId);
    // Negative levels become 0 before the cast, which would otherwise make them huge and give
    // every step. With 5 steps, level 3 gives the first 3, level 9 all 5 and level -1 none.
    return steps.first(std::min(steps.size(), size_t(std::max(treasureLevel, 0))));
}

Stat SubTable_TreasureEffect::SumUpTo(std::string_view dragonId, int32_t treasureLevel, StatType Row::* type,
                                      float Row::* value) const {
    Stat sum;
    for (const Row* step : StepsUpTo(dragonId, treasureLevel)) sum.Add_Value(step->*type, step->*value);
    return sum;
}

int32_t SubTable_TreasureEffect::BestUpTo(std::string_view dragonId, int32_t treasureLevel,
                                          int32_t Row::* field) const {
    int32_t best = 0;
    for (const Row* step : StepsUpTo(dragonId, treasureLevel)) best = std::max(best, step->*field);
    return best;
}
