/*
 * Extends the shared ability with what belongs to a levelled skill: an icon, a team mark and two
 * cost values, looked up by skillId.
 */
#pragma once

#include "client/data/tables/dragons/SubTableItem_Ability.h"

/// An ability that the player levels up.
struct SubTableItem_Skill : SubTableItem_Ability {
    std::string_view skillId;
    bool isTeamSkill = false;
    std::string_view icon;
    int32_t costLevel0Value = 0, costAddPerLevel = 0;
    FIELDS(SubTableItem_Skill, skillId, isTeamSkill, icon, costLevel0Value, costAddPerLevel);
};

class SubTable_Skill : public KeyedTable<&SubTableItem_Skill::skillId> {};
