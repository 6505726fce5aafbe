/*
 * Gathers the fifty numbered monster columns into the array monsterList.
 */
#include "client/data/tables/battles/SubTable_MonsterGroupTable.h"

TABLE(SubTable_MonsterGroupTable, .columns = {{"Monster_{01-50}", "monsterList"}});
