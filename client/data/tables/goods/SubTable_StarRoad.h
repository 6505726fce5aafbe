#pragma once

#include "client/DOduradira/SharedWithServer/Define/RewardTypes.h"
#include "client/data/tables/Table.h"

struct SubTableItem_Item;

struct SubTableItem_StarRoadReward {
    int32_t id = 0;  // an item number; 0 for none
    int32_t value = 0;
    const SubTableItem_Item* item = nullptr;  // null where there is none

    bool Is(eItemType type) const;
    bool IsContents() const { return Is(eItemType::Contents); }
    FIELDS(SubTableItem_StarRoadReward, id, value);
};

/// A point on a road of rewards.
struct SubTableItem_StarRoad : SubTableItem {
    int32_t id = 0, point = 0;
    std::string_view icon, simpleDesc, desc;
    std::array<SubTableItem_StarRoadReward, 3> rewards = {};

    std::string Desc() const { return table->Get_String(desc); }
    std::string SimpleDesc() const { return table->Get_String(simpleDesc); }

    /// The first of this type, or null.
    const SubTableItem_StarRoadReward* FindReward(eItemType type) const;
    const SubTableItem_StarRoadReward* GetDragonRewardItem() const { return FindReward(eItemType::Dragon); }
    const SubTableItem_StarRoadReward* GetTamerRewardItem() const { return FindReward(eItemType::Tamer); }
    bool IsDragonEgg() const { return FindReward(eItemType::Egg) != nullptr; }

    void Contract(const Table& container);
    FIELDS(SubTableItem_StarRoad, id, point, icon, simpleDesc, desc, rewards);
};

class SubTable_StarRoad : public KeyedTable<&SubTableItem_StarRoad::id> {
public:
    /// For every road.
    static std::vector<Column> Columns();
};
