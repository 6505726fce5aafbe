#pragma once

#include "client/data/tables/Table.h"

enum class ClanSkillEffectType;

struct ClanSkillEffectSlot {
    std::string_view strId_Name;
    std::string_view effectType;  // in any case; empty for none
    float effectValue_1 = 0, effectValue_2 = 0;

    ClanSkillEffectType Type() const;
    FIELDS(ClanSkillEffectSlot, strId_Name, effectType, effectValue_1, effectValue_2);
};

/// What one level of a clan's skill does.
struct SubTableItem_ClanSkillEffect {
    int32_t id = 0;
    std::array<ClanSkillEffectSlot, 4> effects = {};
    FIELDS(SubTableItem_ClanSkillEffect, id, effects);
};

class SubTable_ClanSkillEffect : public KeyedTable<&SubTableItem_ClanSkillEffect::id> {};
