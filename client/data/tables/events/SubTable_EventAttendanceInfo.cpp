/*
 * Ties the calendar's headings to its fields: Name becomes the title, DescColor its color, and
 * both times go through ParseTimeStamp.
 */
#include "client/data/tables/events/SubTable_EventAttendanceInfo.h"

TABLE(SubTable_EventAttendanceInfo, .columns = {{"Name", "title"},
                                                {"DescColor", "titleColor"},
                                                {"StartTime", "startTime", As<ParseTimeStamp>},
                                                {"EndTime", "endTime", As<ParseTimeStamp>}});
