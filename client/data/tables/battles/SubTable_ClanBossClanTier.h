#pragma once

#include "client/data/player/goods/ItemInfo.h"
#include "client/data/tables/battles/ScoreTier.h"

/// A tier of the clans' ranking. Without a maximum it has no end.
struct SubTableItem_ClanBossClanTier : ScoreTier {
    int32_t needRank = 0;  // the worst place that it takes, if not 0
    int32_t rewardItemId = 0, rewardValue = 0;

    std::vector<ItemInfo> Rewards() const { return WithoutEmptySlots(std::array{ItemInfo{rewardItemId, rewardValue}}); }
    FIELDS(SubTableItem_ClanBossClanTier, needRank, rewardItemId, rewardValue);
};

class SubTable_ClanBossClanTier : public KeyedTable<&ScoreTier::id, SubTableItem_ClanBossClanTier> {
public:
    /// A clan whose place is not good enough gets the next tier that takes it. Rank 0 is no place.
    const Row* FindClanTierWithNeedRankDemotionAndLowestFallback(int64_t score, int32_t rank) const;
};
