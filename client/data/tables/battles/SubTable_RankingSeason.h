#pragma once

#include "client/data/tables/battles/SeasonTable.h"

/// A season of the boss rankings, and its two bosses.
struct SubTableItem_RankingSeason : SeasonItem {
    int32_t dealBosdId = 0, clanBossId = 0;
    FIELDS(SubTableItem_RankingSeason, dealBosdId, clanBossId);
};

class SubTable_RankingSeason : public SeasonTable<SubTableItem_RankingSeason> {};
