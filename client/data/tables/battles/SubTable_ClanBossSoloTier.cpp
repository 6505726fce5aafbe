/*
 * Finds the tier for a score. A score below 0 counts as 0, and a tier is judged by its maxPoint
 * alone, without a lower limit.
 */
#include "client/data/tables/battles/SubTable_ClanBossSoloTier.h"

TABLE(SubTable_ClanBossSoloTier,
      .columns = {{"RewardItemId_{0-1}", "rewards.itemId"}, {"RewardValue_{0-1}", "rewards.cnt"}});

const SubTableItem_ClanBossSoloTier* SubTable_ClanBossSoloTier::FindSoloTierWithLowestFallback(int64_t score) const {
    const int64_t points = std::max<int64_t>(score, 0);
    return FindTier(
        *this, points, [](const Row&) { return true; }, [=](const Row& tier) { return points <= tier.maxPoint; });
}
