#pragma once

#include "client/data/tables/Table.h"

/// The reward for so many wins in the tamers' battle.
struct SubTableItem_TamerBattle {
    int32_t id = 0, needWinCount = 0, rewardId = 0, rewardValue = 0;
    FIELDS(SubTableItem_TamerBattle, id, needWinCount, rewardId, rewardValue);
};

class SubTable_TamerBattle : public KeyedTable<&SubTableItem_TamerBattle::id> {};
