/*
 * Builds its own dictionary of texts from a single string table file, without needing a root
 * table. The first Get_String creates the Instance, which reads the file's name from the config
 * and then runs OnLoad to fill the dictionary, the list and the count.
 */
#include "client/DOduradira/JSystemString.h"

#include "client/DOduradira/DOduradiraConfig.h"
#include "client/DOduradira/Util/Extensions/EnumHelper.h"
#include "client/data/tables/ContentLoader.h"
#include "client/data/tables/system/SubTable_String.h"

std::string JSystemString::Get_String(std::string_view stringId) {
    const auto* texts = Instance().systemString_Dic.Find(stringId);
    // The language must be spelled as PrintValue spells it, since OnLoad uses that as the key. A
    // row with only English text answers a request for French with the English one.
    return texts ? texts->ValueOr(DOduradiraConfig::Language(), texts->ValueOr("English")) : "";
}

void JSystemString::OnLoad() {
    ContentLoader loader;
    const std::string_view files[] = {table};
    const std::unique_ptr<SubTable> strings = TableClass::Of<SubTable_String>().Make();
    strings->LoadFiles(loader, files);
    for (const SubTableItem_String& row : static_cast<const SubTable_String&>(*strings)) {
        SystemStringInfo info{std::string(row.id), std::string(row.GetString(eLanguage::English))};
        for (const eLanguage language : EnumHelper::ToList<eLanguage>()) {
            const std::string_view text = row.GetString(language);
            // An empty text is left out of the dictionary; stored, it would be found and would
            // keep Get_String from falling back to English.
            if (text.empty()) continue;
            systemString_Dic[row.id][PrintValue(language)] = text;
            info.words.emplace_back(text);
        }
        systemStringInfo_List.push_back(std::move(info));
    }
    Set_SystemStringInfo_List(systemString_Dic);
}
