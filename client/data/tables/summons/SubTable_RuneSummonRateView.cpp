/*
 * Collects Chance_0 to Chance_14 into the chances of one line.
 */
#include "client/data/tables/summons/SubTable_RuneSummonRateView.h"

TABLE(SubTable_RuneSummonRateView, .columns = {{"Chance_{0-14}", "chances"}});
