// Answers for the services that are not built yet, as if each were absent. Whoever builds one deletes its lines.

#include "client/DOduradira/JTableManager.h"
#include "client/data/tables/SubTable_Attribute.h"

// The kernel

std::string JTableManager::Get_StringFormat(std::string_view stringId, std::initializer_list<FormatArgument>) {
    return std::string(stringId);
}

// The tables

template <class SubTable> const SubTable& Table::Get() const {
    static const SubTable empty;
    return empty;
}

template const SubTable_Attribute& Table::Get() const;
const SubTableItem_Attribute* SubTable_Attribute::Get_Item(std::string_view) const { return nullptr; }
std::string SubTableItem_Attribute::AttributeName1() const { return {}; }
