/*
 * Spreads the numbered reward columns over the three reward slots of a road point, resolves each
 * slot's item pointer in Contract, and answers searches by item type through those pointers. Until
 * Contract has run, every search returns null.
 */
#include "client/data/tables/goods/SubTable_StarRoad.h"

#include "client/data/tables/goods/SubTable_Item.h"

TABLE(SubTable_StarRoad, .columns = SubTable_StarRoad::Columns());

std::vector<Column> SubTable_StarRoad::Columns() {
    return {{"Image", "icon"},
            {"ShortDesc", "simpleDesc"},
            {"RewardId_{01-03}", "rewards.id"},
            {"RewardValue_{01-03}", "rewards.value"}};
}

bool SubTableItem_StarRoadReward::Is(eItemType type) const { return item && item->type == type; }

const SubTableItem_StarRoadReward* SubTableItem_StarRoad::FindReward(eItemType type) const {
    for (const SubTableItem_StarRoadReward& reward : rewards) {
        if (reward.Is(type)) return &reward;
    }
    return nullptr;
}

void SubTableItem_StarRoad::Contract(const Table& container) {
    for (SubTableItem_StarRoadReward& reward : rewards) {
        // An id of 0 keeps the pointer null, so Is fails for every type.
        if (reward.id != 0) reward.item = container.Get<SubTable_Item>().Get_Item(reward.id);
    }
}
