/*
 * Registers the table of daily hours, which week timers refer to by id.
 */
#include "client/data/tables/system/SubTable_TimerDay.h"

TABLE(SubTable_TimerDay);
