/*
 * Looks up the format's text in the string table, anew at each LocalizedFormat, so that a change
 * of language shows at the next call.
 */
#include "client/DOduradira/Util/Game/LocalizedFormatter.h"

#include "client/DOduradira/JTableManager.h"
#include "client/data/tables/system/SubTable_String.h"

void LocalizedFormatter::Refresh_StrFormat() {
    // The id is checked first, so an unknown one never replaces the format. A known one overwrites
    // it for good.
    if (useStringId && !strFormatId.empty() && IsExistStringId(strFormatId))
        format = JTableManager::Get_String(strFormatId);
}

bool LocalizedFormatter::IsExistStringId(std::string_view id) const {
    if (!useStringId || id.empty()) return true;
    const SubTable_String* strings = FindTable<SubTable_String>();
    // There may be no table yet, and then no id counts as existing.
    return strings && strings->Get_Item(id);
}

std::vector<std::string> LocalizedFormatter::StringIdArray() {
    std::vector<std::string> ids;
    if (const SubTable_String* strings = FindTable<SubTable_String>()) {
        for (const SubTableItem_String& row : *strings) ids.emplace_back(row.id);
    }
    return ids;
}
