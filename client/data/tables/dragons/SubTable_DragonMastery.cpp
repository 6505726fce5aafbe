/*
 * Folds the two bonuses of each mastery level into one Stat; of repeated levels the first row
 * counts.
 */
#include "client/data/tables/dragons/SubTable_DragonMastery.h"

TABLE(SubTable_DragonMastery, .repeated = Repeated::FirstWins,
      .columns = {{"StatType_1", "statId_1"}, {"StatType_2", "statId_2"}});

void SubTableItem_DragonMastery::OnRead() {
    stat.Set_Value(statId_1, statValue_1);
    stat.Set_Value(statId_2, statValue_2);
}
