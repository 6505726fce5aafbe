#include "client/data/tables/dragons/SubTable_DragonMastery.h"

TABLE(SubTable_DragonMastery, .repeated = Repeated::FirstWins,
      .columns = {{"StatType_1", "statId_1"}, {"StatType_2", "statId_2"}});
