#pragma once

#include <algorithm>

#include "client/data/tables/Table.h"

/// A tier in one of the rankings of the clan's boss.
struct ScoreTier {
    int32_t id = 0;
    std::string_view tier;  // the name of a ClanRaidScoreType
    int64_t minPoint = 0, maxPoint = 0;
    FIELDS(ScoreTier, id, tier, minPoint, maxPoint);
};

/// Of a table of tiers, by their ids.
template <class Tiers> std::vector<const typename Tiers::Row*> HighestFirst(const Tiers& tiers) {
    auto rows = tiers.SortedBy(&ScoreTier::id);
    std::ranges::reverse(rows);
    return rows;
}

/// The tier of so many points, among those that `isOpen` to who has them. Beyond the ends of all it is the highest that
/// they reach, and below them all the lowest. Null only for an empty table.
template <class Tiers>
const typename Tiers::Row* FindTier(const Tiers& tiers, int64_t points, auto isOpen, auto isWithinEnd) {
    using Row = typename Tiers::Row;
    const Row *reached = nullptr, *lowest = nullptr;
    for (const Row* row : HighestFirst(tiers)) {
        if (!lowest || std::pair(row->minPoint, row->id) < std::pair(lowest->minPoint, lowest->id)) lowest = row;
        if (row->minPoint > points || !isOpen(*row)) continue;
        if (isWithinEnd(*row)) return row;
        if (!reached) reached = row;
    }
    return reached ? reached : lowest;
}
