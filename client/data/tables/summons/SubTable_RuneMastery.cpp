#include "client/data/tables/summons/SubTable_RuneMastery.h"

TABLE(SubTable_RuneMastery);
