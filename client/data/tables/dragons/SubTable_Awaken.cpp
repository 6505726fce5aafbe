/*
 * Folds the two bonus columns of each awakening level into one Stat.
 */
#include "client/data/tables/dragons/SubTable_Awaken.h"

TABLE(SubTable_Awaken);

void SubTableItem_Awaken::OnRead() {
    stat.Set_Value(statType_0, statValue_0);
    stat.Set_Value(statType_1, statValue_1);
}
