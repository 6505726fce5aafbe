#pragma once

#include "client/data/tables/Table.h"
#include "engine/math/Color.h"

/// The look and the period of an event's attendance calendar.
struct SubTableItem_EventAttendanceInfo {
    int32_t id = 0;
    std::string_view title;
    Color titleColor;
    int32_t day = 0;
    std::string_view bgImage, subTitleImage;
    DateTime startTime, endTime;  // the minimum for none
    FIELDS(SubTableItem_EventAttendanceInfo, id, title, titleColor, day, bgImage, subTitleImage, startTime, endTime);
};

class SubTable_EventAttendanceInfo : public KeyedTable<&SubTableItem_EventAttendanceInfo::id> {};
