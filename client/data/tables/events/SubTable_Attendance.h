#pragma once

#include "client/data/tables/Table.h"

/// One day of an attendance calendar.
struct SubTableItem_Attendance : SubTableItem {
    int32_t eventId = 0;  // the calendar
    int32_t day = 0;
    std::string_view name;
    int32_t assetId = 0;  // an item number
    int32_t value = 0;    // for gold, in seconds of the player's income
    std::string_view Icon;

    std::string Name() const { return table->Get_String(name); }
    FIELDS(SubTableItem_Attendance, eventId, day, name, assetId, value, Icon);
};

class SubTable_Attendance : public GroupedTable<&SubTableItem_Attendance::eventId> {};
