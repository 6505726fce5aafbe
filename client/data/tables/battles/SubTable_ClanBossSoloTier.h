/*
 * Extends a score tier with two reward slots, either of which may be empty. Rewards() filters the
 * empty ones out, so its list can be shorter than two.
 */
#pragma once

#include "client/data/player/goods/ItemInfo.h"
#include "client/data/tables/battles/ScoreTier.h"

/// A tier of the single players' ranking.
struct SubTableItem_ClanBossSoloTier : ScoreTier {
    std::array<ItemInfo, 2> rewards = {};

    std::vector<ItemInfo> Rewards() const { return WithoutEmptySlots(rewards); }
    FIELDS(SubTableItem_ClanBossSoloTier, rewards);
};

class SubTable_ClanBossSoloTier : public KeyedTable<&ScoreTier::id, SubTableItem_ClanBossSoloTier> {
public:
    const Row* FindSoloTierWithLowestFallback(int64_t score) const;
};
