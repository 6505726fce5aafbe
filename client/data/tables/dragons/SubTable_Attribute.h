#pragma once

#include "client/DOduradira/SharedWithServer/Define/DragonTypes.h"
#include "client/data/tables/Table.h"

/// An element. The rows stand in the order Neutral, Fire, Water, Tree, as the columns of added damage do.
struct SubTableItem_Attribute : SubTableItem {
    std::string_view attributeId;
    int32_t index = 0;
    AttributeType attributeType = AttributeType::Main;
    std::string_view iconSpriteName, bgSpriteName;
    std::string_view worldIconSpriteName;
    std::string_view skillPointAssetId;  // pays for the skills of its dragons
    std::string_view strId_Name1, strId_Name2;
    std::array<float, 4> attributeAddDamage_Array = {};

    std::string AttributeName1() const { return table->Get_String(strId_Name1); }
    std::string AttributeName2() const { return table->Get_String(strId_Name2); }
    /// The share of damage that it adds against this element; 0 against an unknown one.
    float Get_AttributeAddDamage(std::string_view targetAttributeId) const;

    void Check() const;
    FIELDS(SubTableItem_Attribute, attributeId, attributeType, iconSpriteName, bgSpriteName, skillPointAssetId,
           strId_Name1, strId_Name2, attributeAddDamage_Array);
};

class SubTable_Attribute : public KeyedTable<&SubTableItem_Attribute::attributeId> {
    void OnLoaded() override { NumberRows(&Row::index); }
};

namespace AttributeId {

/// Its name in the player's language; the id itself when the table lacks it.
std::string ToLocalString(std::string_view attributeId, const Table& table);

}  // namespace AttributeId
