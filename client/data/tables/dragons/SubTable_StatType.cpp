#include "client/data/tables/dragons/SubTable_StatType.h"

TABLE(SubTable_StatType);
