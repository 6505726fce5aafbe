#pragma once

#include "client/data/player/goods/ItemInfo.h"
#include "client/data/tables/Table.h"

/// A step of the new year's lucky pouch, from 1.
struct SubTableItem_LunarEvent {
    int32_t id = 0;
    int32_t openChance = 0;                                         // of 10,000
    std::array<ItemInfo, 2> successRewards = {}, failRewards = {};  // the second of each is the score

    std::vector<ItemInfo> GetSuccessRewards() const { return WithoutEmptySlots(successRewards); }
    std::vector<ItemInfo> GetFailRewards() const { return WithoutEmptySlots(failRewards); }
    FIELDS(SubTableItem_LunarEvent, id, openChance, successRewards, failRewards);
};

class SubTable_LunarEvent : public KeyedTable<&SubTableItem_LunarEvent::id> {};
