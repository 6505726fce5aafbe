#pragma once

#include "client/data/player/goods/ItemInfo.h"
#include "client/data/tables/Table.h"

/// A racer, and beside him the rewards of one place.
struct SubTableItem_RaceEvent {
    int32_t id = 0;
    std::string_view name;  // a string id
    int32_t rank = 0;       // that place, from 1; no two rows have the same
    int32_t WinProbability = 0;
    float directingTime_0 = 0, directingTime_1 = 0, directingTime_2 = 0;
    std::vector<ItemInfo> itemInfos;

    void OnRead();
    FIELDS(SubTableItem_RaceEvent, id, name, rank, WinProbability, itemInfos);
};

class SubTable_RaceEvent : public KeyedTable<&SubTableItem_RaceEvent::id> {
public:
    const Row* Get_ItemByRank(int32_t rank) const { return Find(&Row::rank, rank); }
    /// The first place first.
    std::vector<const Row*> GetRewardList() const;

private:
    const void* FileLastRow(Repeated repeated) override;
};
