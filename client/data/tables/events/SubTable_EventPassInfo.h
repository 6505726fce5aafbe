#pragma once

#include "client/data/tables/Table.h"

/// One of the passes that run side by side.
struct SubTableItem_EventPassInfo {
    int32_t id = 0;
    int32_t group = 0;  // of its steps in SubTable_EventPassReward
    int32_t missionType = 0;
    std::string_view passName, prefabName;
    int64_t startTime = 0, endTime = 0;                  // Unix milliseconds; 0 or less for none
    int64_t product_id_pass1 = 0, product_id_pass2 = 0;  // open its premium tracks
    FIELDS(SubTableItem_EventPassInfo, id, group, missionType, passName, prefabName, startTime, endTime,
           product_id_pass1, product_id_pass2);
};

class SubTable_EventPassInfo : public KeyedTable<&SubTableItem_EventPassInfo::id> {};
