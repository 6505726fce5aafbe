/*
 * Answers how much damage one element adds against another and what an element is called in the
 * player's language.
 */
#include "client/data/tables/dragons/SubTable_Attribute.h"

#include "client/DOduradira/Util/Extensions/ListExtension.h"

TABLE(SubTable_Attribute, .columns = {{"AttributeAddDamage_{Neutral,Fire,Water,Tree}", "attributeAddDamage_Array"}});

float SubTableItem_Attribute::Get_AttributeAddDamage(std::string_view targetAttributeId) const {
    const SubTableItem_Attribute* target = table->Get<SubTable_Attribute>().Get_Item(targetAttributeId);
    // The target's row index picks the column, so rows and columns must keep one order: a target
    // at index 2 reads the Water share. An index outside the four columns gives 0.
    return target && CheckIndex(attributeAddDamage_Array, target->index) ? attributeAddDamage_Array[target->index] : 0;
}

void SubTableItem_Attribute::Check() const {
    table->CheckAssetId(skillPointAssetId, false);
    table->CheckStrIds({strId_Name1, strId_Name2});
}

std::string AttributeId::ToLocalString(std::string_view attributeId, const Table& table) {
    const auto* row = table.Get<SubTable_Attribute>().Get_Item(attributeId);
    return row ? row->AttributeName1() : std::string(attributeId);
}
