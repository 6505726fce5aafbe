#pragma once

#include <string>
#include <string_view>

#include "client/data/tables/Table.h"

/// An element.
struct SubTableItem_Attribute {
    std::string AttributeName1() const;  // in the player's language
};

class SubTable_Attribute {
public:
    const SubTableItem_Attribute* Get_Item(std::string_view attributeId) const;
};
