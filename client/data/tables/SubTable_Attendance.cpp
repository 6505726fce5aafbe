/*
 * Fills one table from two files, with AssetValue mapped to value.
 */
#include "client/data/tables/SubTable_Attendance.h"

TABLE(SubTable_Attendance, .files = {"Attendance", "AttendanceEvent"}, .columns = {{"AssetValue", "value"}});
