/*
 * Sets up the table of skill displays, without special file or column settings.
 */
#include "client/data/tables/dragons/SubTable_CharacterSkill.h"

TABLE(SubTable_CharacterSkill);
