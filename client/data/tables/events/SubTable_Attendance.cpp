/*
 * Gathers two attendance files into one table, with AssetValue read as `value`.
 */
#include "client/data/tables/events/SubTable_Attendance.h"

TABLE(SubTable_Attendance, .files = {"Attendance", "AttendanceEvent"}, .columns = {{"AssetValue", "value"}});
