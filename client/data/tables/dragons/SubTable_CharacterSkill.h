#pragma once

#include "client/data/tables/Table.h"

/// How the passive skill, the attack and the active skill of a dragon line are shown.
struct SubTableItem_CharacterSkill : SubTableItem {
    std::string_view id;  // of the line
    std::string_view passive_icon, attack_icon, skill_icon;
    std::string_view passive_name, attack_name, skill_name;
    std::string_view passive_desc, attack_desc, skill_desc;

    std::string PassiveDesc() const { return table->Get_String(passive_desc); }
    std::string AttackDesc() const { return table->Get_String(attack_desc); }
    std::string SkillDesc() const { return table->Get_String(skill_desc); }
    FIELDS(SubTableItem_CharacterSkill, id, passive_icon, attack_icon, skill_icon, passive_name, attack_name,
           skill_name, passive_desc, attack_desc, skill_desc);
};

class SubTable_CharacterSkill : public KeyedTable<&SubTableItem_CharacterSkill::id> {};
