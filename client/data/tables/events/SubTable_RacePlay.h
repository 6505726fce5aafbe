/*
 * Keeps recorded races by id, each as five pairs of an index and a time in the order of finish.
 */
#pragma once

#include "client/data/tables/Table.h"

struct RaceRankingInfo {
    int32_t index = 0;
    float time = 0;
    FIELDS(RaceRankingInfo, index, time);
};

/// A recorded race.
struct SubTableItem_RacePlay {
    using RankingInfo = RaceRankingInfo;

    int32_t id = 0;
    std::array<RankingInfo, 5> rankings = {};  // the winner first
    FIELDS(SubTableItem_RacePlay, id, rankings);
};

class SubTable_RacePlay : public KeyedTable<&SubTableItem_RacePlay::id> {};
