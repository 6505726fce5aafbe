/*
 * Describes the daily bosses, one row for each attribute, with their texts, icons, displayed
 * rewards and open weekdays. A row keeps only ids and resolves them through its table whenever a
 * text or a linked row is asked for.
 */
#pragma once

#include "client/data/tables/Table.h"

struct SubTableItem_Attribute;

/// The daily boss of one element.
struct SubTableItem_DailyBossAttribute : SubTableItem {
    // Views own no characters, so the text they point into has to outlive the row.
    std::string_view attributeId, worldId;
    int32_t maxStepCount = 0;  // of difficulty
    std::string_view strId_Name, strId_Desc1, strId_Desc2, strId_Desc3;
    std::string_view recommendAttributeIcon, bossSkillIcon, mainIconSpriteName, listIconSpriteName;
    std::string_view strId_DailyBossListNameFormat;
    std::array<std::string_view, 2> delegateRewardIconSpriteName_Array = {},
                                    delegateRewardNameStrId_Array = {};  // the rewards it shows
    std::string_view cannotSelectedAttributeId;  // the element that may not fight it; empty for none
    // IsEnableDay uses the number of the DayOfWeek as the index, so kWeekdayColumns must name its
    // columns in the order of that enum.
    std::array<bool, 7> enableDayOfWeek_Array = {};

    std::string Name() const { return table->Get_String(strId_Name); }
    std::string Description1() const { return table->Get_String(strId_Desc1); }
    std::string Description2() const { return table->Get_String(strId_Desc2); }
    std::string Description3() const { return table->Get_String(strId_Desc3); }
    std::string StepNameFormat() const { return table->Get_String(strId_DailyBossListNameFormat); }
    std::array<std::string, 2> delegateRewardName_Array() const;

    const SubTableItem_Attribute* AttributeSubTableItem() const;
    const SubTableItem_Attribute* UnusableAttributeSubTableItem() const;
    // at() throws std::out_of_range for a day outside 0 to 6, where [] would read past the array.
    bool IsEnableDay(DayOfWeek day) const { return enableDayOfWeek_Array.at(size_t(day)); }

    void Check() const;
    FIELDS(SubTableItem_DailyBossAttribute, attributeId, worldId, maxStepCount, strId_Name, strId_Desc1, strId_Desc2,
           strId_Desc3, recommendAttributeIcon, bossSkillIcon, mainIconSpriteName, listIconSpriteName,
           strId_DailyBossListNameFormat, delegateRewardIconSpriteName_Array, delegateRewardNameStrId_Array,
           cannotSelectedAttributeId, enableDayOfWeek_Array);
};

class SubTable_DailyBossAttribute : public KeyedTable<&SubTableItem_DailyBossAttribute::attributeId> {};
