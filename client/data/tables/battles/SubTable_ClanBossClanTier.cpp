/*
 * Picks a clan's tier by score and rank, through the shared FindTier.
 */
#include "client/data/tables/battles/SubTable_ClanBossClanTier.h"

TABLE(SubTable_ClanBossClanTier);

const SubTableItem_ClanBossClanTier* SubTable_ClanBossClanTier::FindClanTierWithNeedRankDemotionAndLowestFallback(
    int64_t score, int32_t rank) const {
    // A negative score counts as 0.
    const int64_t points = std::max<int64_t>(score, 0);
    // With needRank 10, rank 12 or 0 is turned away and the search goes on to lower tiers.
    return FindTier(
        *this, points, [=](const Row& tier) { return tier.needRank < 1 || (rank >= 1 && rank <= tier.needRank); },
        [=](const Row& tier) { return tier.maxPoint < 1 || points <= tier.maxPoint; });
}
