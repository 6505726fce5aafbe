/*
 * Sets up SubTable_TimerDay with no options, so the TABLE defaults apply.
 */
#include "client/data/tables/SubTable_TimerDay.h"

TABLE(SubTable_TimerDay);
