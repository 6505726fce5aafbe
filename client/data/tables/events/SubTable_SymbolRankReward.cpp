/*
 * Reads up to three rewards for a range of ranks, and finds the range of an event that holds a
 * given rank.
 */
#include "client/data/tables/events/SubTable_SymbolRankReward.h"

TABLE(SubTable_SymbolRankReward, .columns = {{"ItemId_{0-2}", "rewards.itemId"}, {"RewardCount_{0-2}", "rewards.cnt"}});

const SubTableItem_SymbolRankReward* SubTable_SymbolRankReward::Get_ItemByRank(int32_t eventId, int64_t rank) const {
    // Both ends count: a row from 4 to 10 takes 4 and 10. A maxRank of 0 is no open end here, so
    // such a row matches no positive rank.
    return FindIf([&](const Row& row) { return row.eventId == eventId && row.minRank <= rank && rank <= row.maxRank; });
}
