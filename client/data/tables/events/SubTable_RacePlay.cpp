/*
 * Reads five numbered pairs of columns, counted from 1, into the rankings of a race.
 */
#include "client/data/tables/events/SubTable_RacePlay.h"

TABLE(SubTable_RacePlay, .columns = {{"Rank{1-5}", "rankings.index"}, {"Rank{1-5}Time", "rankings.time"}});
