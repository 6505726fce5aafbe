/*
 * Describes pass missions, each with a condition, a required count and two rewards, looked up by
 * id.
 */
#pragma once

#include "client/data/tables/Table.h"

// The data stores these as numbers, so keep the values: Weekly is 2 and EventDaily is 3.
enum class ePassMissionType { Daily = 1, Weekly, EventDaily };

/// A mission of a pass.
struct SubTableItem_DragonPassMission {
    int32_t id = 0;
    // Starts as 0, which is none of the named types.
    ePassMissionType type = {};
    int32_t condition = 0, conditionCnt = 0;  // what must be done, and how often
    std::string_view str, desc;               // string ids
    int32_t firstReward = 0, firstRewardCount = 0;
    int32_t secondReward = 0, secondRewardCount = 0;
    // Not in FIELDS, so reading a line doesn't set it.
    int32_t sortId = 0;
    FIELDS(SubTableItem_DragonPassMission, id, type, condition, conditionCnt, str, desc, firstReward, firstRewardCount,
           secondReward, secondRewardCount);
};

class SubTable_DragonPassMission : public KeyedTable<&SubTableItem_DragonPassMission::id> {
public:
    using eType = ePassMissionType;
};
