/*
 * Reads three enum columns as numbers, and totals level costs as a geometric series without a
 * loop.
 */
#include "client/data/tables/summons/SubTable_Rune.h"

#include <cmath>

#include "engine/values/Numbers.h"

TABLE(SubTable_Rune,
      .columns = {{"SlotIndex", "slotIndex", AsNumber}, {"Rarity", "rarity", AsNumber}, {"Order", "order", AsNumber}});

int64_t SubTableItem_Rune::Get_LevelUpCost(int32_t fromLevel, int32_t toLevel) const {
    const int32_t levels = toLevel - fromLevel;
    if (levels < 1) return 0;
    const double growth = lvCostAddValue;
    // The closed formula divides by growth, so 0 needs its own branch.
    if (growth == 0) return int64_t{levels} * lvCostStartValue;
    const double first = lvCostStartValue * std::pow(1 + growth, fromLevel - 1);
    // From level 1 to 3, a start of 100 and a growth of 0.5 give 100 + 150 = 250.
    return Saturate<int64_t>(std::round(first * (std::pow(1 + growth, levels) - 1) / growth));
}
