#pragma once

#include "client/data/tables/Table.h"

/// What skills and hold effects have in common: a bonus on one stat that grows with its level.
struct SubTableItem_Ability : SubTableItem {
    std::string_view terms1;  // the name of the CharacterType that it is limited to
    std::string_view terms2;  // the element that it is limited to
    std::string_view terms3;
    std::string_view statType;  // the name of a StatType
    double value1_First = 0;    // at level 1
    double value1_AddPerLevel = 0, value1_AddPerAdd = 0;
    int32_t maxLevel = 0;
    std::string_view strId_Name, strId_Value1UnitFormat;

    bool UseTerms1() const { return !terms1.empty(); }
    bool UseTerms2() const { return !terms2.empty(); }
    bool UseTerms3() const { return !terms3.empty(); }

    double Get_Value(int32_t level) const { return level == 0 ? 0 : value1_First + value1_AddPerLevel * (level - 1); }
    std::string StrName() const { return table->Get_String(strId_Name); }
    std::string StrValue1UnitFormat() const { return table->Get_StringOr(strId_Value1UnitFormat, "{0}"); }
    FIELDS(SubTableItem_Ability, terms1, terms2, terms3, statType, value1_First, value1_AddPerLevel, value1_AddPerAdd,
           maxLevel, strId_Name, strId_Value1UnitFormat);
};
