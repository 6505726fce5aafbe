/*
 * Finds a stat's display name by going from its type to its row, then to the text.
 */
#include "client/data/tables/dragons/SubTable_StatType.h"

TABLE(SubTable_StatType);

std::string GetLocalizedName(StatType statType, const Table& table) {
    const SubTableItem_StatType* row = table.Get<SubTable_StatType>().Get_Item(statType);
    return row ? table.Get_String(row->strName) : "";
}
