/*
 * Merges a row's two bonuses into one Stat on reading, and lists the levels within a point total.
 */
#include "client/data/tables/summons/SubTable_RuneMastery.h"

#include <algorithm>

TABLE(SubTable_RuneMastery);

void SubTableItem_RuneMastery::OnRead() {
    stat.Add_Value(statType_1, statValue_1);
    stat.Add_Value(statType_2, statValue_2);
}

std::vector<const SubTableItem_RuneMastery*> SubTable_RuneMastery::LevelsUpTo(int32_t points) const {
    auto levels = SortedBy(&Row::needPoint);
    const auto reached = std::ranges::upper_bound(levels, points, {}, &Row::needPoint) - levels.begin();
    // With needs of 0, 10 and 20, 15 points keep two levels. An empty table stays empty.
    levels.resize(std::min(levels.size(), size_t(std::max<ptrdiff_t>(reached, 1))));
    return levels;
}
