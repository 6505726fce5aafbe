#pragma once

#include "client/data/tables/Table.h"

struct SubTableItem_TimerDay;

/// The day timer for each day of the week.
struct SubTableItem_TimerWeek : SubTableItem {
    std::string_view timerWeekId;
    std::array<std::string_view, 7> timerDayId_Array = {};  // by DayOfWeek

    /// Null for a day without one.
    const SubTableItem_TimerDay* Get_SubTableItem_TimerDay(DayOfWeek day) const;
    std::array<const SubTableItem_TimerDay*, 7> SubTableItem_TimerDay_Array() const;
    FIELDS(SubTableItem_TimerWeek, timerWeekId, timerDayId_Array);
};

class SubTable_TimerWeek : public KeyedTable<&SubTableItem_TimerWeek::timerWeekId> {};
