#pragma once

#include "client/data/tables/Table.h"

/// A tier in one of the rankings of the clan's boss.
struct ScoreTier {
    int32_t id = 0;
    std::string_view tier;  // the name of a ClanRaidScoreType
    int64_t minPoint = 0, maxPoint = 0;
    FIELDS(ScoreTier, id, tier, minPoint, maxPoint);
};
