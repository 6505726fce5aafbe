/*
 * Sets up SubTable_CharacterSkill with no options, so the TABLE defaults apply.
 */
#include "client/data/tables/SubTable_CharacterSkill.h"

TABLE(SubTable_CharacterSkill);
