/*
 * Reads the start and end of a season as time stamps, and maps its two boss columns to their
 * fields.
 */
#include "client/data/tables/battles/SubTable_RankingSeason.h"

TABLE(SubTable_RankingSeason, .columns = {{"DealBoss", "dealBosdId"},
                                          {"ClanBoss", "clanBossId"},
                                          {"StartTime", "startTime", As<ParseTimeStamp>},
                                          {"EndTime", "endTime", As<ParseTimeStamp>}});
