/*
 * Reads racers and the rewards of places, drops reward slots without an item or a count, and
 * checks a new row's rank before it is filed by id.
 */
#include "client/data/tables/events/SubTable_RaceEvent.h"

TABLE(SubTable_RaceEvent, .columns = {{"itemId_{0-2}", "itemInfos.itemId"}, {"RewardCount_{0-2}", "itemInfos.cnt"}});

void SubTableItem_RaceEvent::OnRead() {
    std::erase_if(itemInfos, [](const ItemInfo& reward) { return reward.itemId <= 0 || reward.cnt <= 0; });
}

std::vector<const SubTableItem_RaceEvent*> SubTable_RaceEvent::GetRewardList() const { return SortedBy(&Row::rank); }

const void* SubTable_RaceEvent::FileLastRow(Repeated repeated) {
    // With ranks 1, 2 and 2 the lookup finds the earlier row, so the third is answered with its
    // rank and does not reach the filing by id.
    const Row& last = _rows.back();
    return Get_ItemByRank(last.rank) == &last ? KeyedTable::FileLastRow(repeated) : &last.rank;
}
