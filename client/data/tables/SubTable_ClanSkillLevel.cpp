/*
 * Pairs LevelEffect1 to LevelEffect10 with NeedLevel1 to NeedLevel10 in levels.
 */
#include "client/data/tables/SubTable_ClanSkillLevel.h"

TABLE(SubTable_ClanSkillLevel,
      .columns = {{"LevelEffect{1-10}", "levels.levelEffect"}, {"NeedLevel{1-10}", "levels.needLevel"}});
