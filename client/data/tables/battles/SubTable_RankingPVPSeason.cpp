/*
 * Reads the start and end of a season as time stamps.
 */
#include "client/data/tables/battles/SubTable_RankingPVPSeason.h"

TABLE(SubTable_RankingPVPSeason,
      .columns = {{"StartTime", "startTime", As<ParseTimeStamp>}, {"EndTime", "endTime", As<ParseTimeStamp>}});
