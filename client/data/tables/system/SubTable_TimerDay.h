#pragma once

#include "client/data/tables/Table.h"

/// The hours of a day in which something is open.
struct SubTableItem_TimerDay {
    std::string_view timerDayId;
    int32_t startTime = 0, endTime = 0, interval = 0;
    FIELDS(SubTableItem_TimerDay, timerDayId, startTime, endTime, interval);
};

class SubTable_TimerDay : public KeyedTable<&SubTableItem_TimerDay::timerDayId> {};
