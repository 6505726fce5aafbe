/*
 * Reads skills from the SkillEffect file and ties four columns to differently named fields.
 */
#include "client/data/tables/dragons/SubTable_Skill.h"

TABLE(SubTable_Skill, .files = {"SkillEffect"},
      .columns = {{"Id", "skillId"},
                  {"StringValue1", "statType"},
                  {"Cost_Level0Value", "costLevel0Value"},
                  {"Cost_AddPerLevel", "costAddPerLevel"}});
