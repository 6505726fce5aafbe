/*
 * Resolves the day timers of a week by looking up their ids in SubTable_TimerDay through the row's
 * table.
 */
#include "client/data/tables/system/SubTable_TimerWeek.h"

#include "client/data/tables/system/SubTable_TimerDay.h"

TABLE(SubTable_TimerWeek, .columns = {{kWeekdayColumns, "timerDayId_Array"}});

const SubTableItem_TimerDay* SubTableItem_TimerWeek::Get_SubTableItem_TimerDay(DayOfWeek day) const {
    // A day outside 0 to 6 makes at() throw.
    const std::string_view id = timerDayId_Array.at(size_t(day));
    return id.empty() ? nullptr : table->Get<SubTable_TimerDay>().Get_Item(id);
}

std::array<const SubTableItem_TimerDay*, 7> SubTableItem_TimerWeek::SubTableItem_TimerDay_Array() const {
    std::array<const SubTableItem_TimerDay*, 7> days;
    // The index is the DayOfWeek value, so days without a timer keep their place as null.
    for (size_t day = 0; day < days.size(); ++day) days[day] = Get_SubTableItem_TimerDay(static_cast<DayOfWeek>(day));
    return days;
}
