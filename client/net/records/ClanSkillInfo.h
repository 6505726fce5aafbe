/*
 * Holds a clan's applied and researching skills as plain lists of numbers.
 */
#pragma once

#include "engine/base/Fields.h"

struct ClanSkillInfo {
    std::vector<int32_t> appliedSkills, researchingSkills;
    bool isDone = false;
    FIELDS(ClanSkillInfo, appliedSkills, researchingSkills, isDone);
};
