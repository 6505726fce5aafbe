#pragma once

#include "client/data/tables/Table.h"

/// A level of the statue in the dragon challenge.
struct SubTableItem_Minigame {
    int32_t statueLevel = 0;
    int32_t rewardId = 0, rewardValue = 0;
    float destroyProb = 0;  // from 0 to 1
    int32_t levelRewardId = 0, levelRewardValue = 0;
    int64_t productId = 0;  // sells more attempts; 0 for none
    FIELDS(SubTableItem_Minigame, statueLevel, rewardId, rewardValue, destroyProb, levelRewardId, levelRewardValue,
           productId);
};

class SubTable_Minigame : public KeyedTable<&SubTableItem_Minigame::statueLevel> {};
