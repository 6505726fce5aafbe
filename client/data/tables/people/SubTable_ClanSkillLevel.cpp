/*
 * Gathers ten column pairs into levels; LevelEffect1 and NeedLevel1 fill levels[0].
 */
#include "client/data/tables/people/SubTable_ClanSkillLevel.h"

TABLE(SubTable_ClanSkillLevel,
      .columns = {{"LevelEffect{1-10}", "levels.levelEffect"}, {"NeedLevel{1-10}", "levels.needLevel"}});
