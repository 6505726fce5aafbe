/*
 * Gives season checks their default time, taken from the JTimer singleton.
 */
#include "client/data/tables/battles/SeasonTable.h"

#include "client/DOduradira/Services/JTimer.h"

DateTime SeasonItem::Now() { return JTimer::Instance()->Get_UTCNow(); }
