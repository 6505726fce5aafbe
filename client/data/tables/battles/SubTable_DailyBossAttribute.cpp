/*
 * Turns the ids in a daily boss's row into texts and attribute rows, and checks its text ids. All
 * lookups go through the row's table pointer, so it must be set before they are called.
 */
#include "client/data/tables/battles/SubTable_DailyBossAttribute.h"

#include "client/data/tables/dragons/SubTable_Attribute.h"

TABLE(SubTable_DailyBossAttribute, .columns = {{"Guide_Icon_1", "recommendAttributeIcon"},
                                               {"Guide_Icon_2", "bossSkillIcon"},
                                               {"DelegateReward{0-1}_Icon", "delegateRewardIconSpriteName_Array"},
                                               {"DelegateReward{0-1}_Name", "delegateRewardNameStrId_Array"},
                                               {kWeekdayColumns, "enableDayOfWeek_Array"}});

std::array<std::string, 2> SubTableItem_DailyBossAttribute::delegateRewardName_Array() const {
    return {table->Get_String(delegateRewardNameStrId_Array[0]), table->Get_String(delegateRewardNameStrId_Array[1])};
}

const SubTableItem_Attribute* SubTableItem_DailyBossAttribute::AttributeSubTableItem() const {
    return table->Get<SubTable_Attribute>().Get_Item(attributeId);
}

const SubTableItem_Attribute* SubTableItem_DailyBossAttribute::UnusableAttributeSubTableItem() const {
    // An empty id means that no element is barred. Answering here keeps the empty key out of the
    // attribute table.
    if (cannotSelectedAttributeId.empty()) return nullptr;
    return table->Get<SubTable_Attribute>().Get_Item(cannotSelectedAttributeId);
}

void SubTableItem_DailyBossAttribute::Check() const {
    table->CheckStrIds({strId_Name, strId_Desc1, strId_Desc2, strId_DailyBossListNameFormat});
    for (const std::string_view strId : delegateRewardNameStrId_Array) table->CheckStrId(strId);
}
