#pragma once

#include "client/data/tables/Table.h"

struct ClanSkillStep {
    int32_t levelEffect = 0;  // in SubTable_ClanSkillEffect; 0 or less for none
    int32_t needLevel = 0;    // of the clan
    FIELDS(ClanSkillStep, levelEffect, needLevel);
};

/// A skill that a clan learns.
struct SubTableItem_ClanSkillLevel {
    int32_t id = 0;
    std::string_view strId_Name;
    std::array<ClanSkillStep, 10> levels = {};  // from level 1
    FIELDS(SubTableItem_ClanSkillLevel, id, strId_Name, levels);
};

class SubTable_ClanSkillLevel : public KeyedTable<&SubTableItem_ClanSkillLevel::id> {};
