/*
 * Lets season rows ask the shared JTimer for the present time.
 */
#include "client/data/tables/SeasonTable.h"

#include "client/DOduradira/JTimer.h"

DateTime SeasonItem::Now() { return JTimer::Instance()->Get_UTCNow(false); }
