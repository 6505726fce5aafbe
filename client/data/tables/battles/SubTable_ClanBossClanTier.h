#pragma once

#include "client/data/tables/battles/ScoreTier.h"

/// A tier of the clans' ranking.
struct SubTableItem_ClanBossClanTier : ScoreTier {
    int32_t needRank = 0;  // beside the score
    int32_t rewardItemId = 0, rewardValue = 0;
    FIELDS(SubTableItem_ClanBossClanTier, needRank, rewardItemId, rewardValue);
};

class SubTable_ClanBossClanTier : public KeyedTable<&ScoreTier::id, SubTableItem_ClanBossClanTier> {};
