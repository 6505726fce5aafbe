/*
 * Collects Level_0 to Level_14 into levels, one chance per summon level.
 */
#include "client/data/tables/summons/SubTable_RuneSummon.h"

TABLE(SubTable_RuneSummon, .columns = {{"Rarity", "rarity", AsNumber}, {"Level_{0-14}", "levels"}});
