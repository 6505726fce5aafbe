/*
 * Joins eight files of strings into one table and picks a row's text by language. An id that
 * occurs twice keeps its first row, so a text repeated later has no effect.
 */
#include "client/data/tables/system/SubTable_String.h"

TABLE(SubTable_String,
      .files = {"System_String", "StringAsset_String", "StringCharacter_String", "StringCommon_String",
                "StringNewDragon_String", "StringNewTamer_String", "StringProduct_String", "StringTutorial_String"},
      .repeated = Repeated::FirstWins, .columns = {{"StrID", "id"}});

std::string_view SubTableItem_String::GetString(eLanguage language) const {
    switch (language) {
        case eLanguage::French: return french;
        case eLanguage::German: return german;
        case eLanguage::Japanese: return japanese;
        case eLanguage::Korean: return korean;
        case eLanguage::Thai: return thai;
        case eLanguage::ChineseSimplified: return chineseSimplified;
        case eLanguage::ChineseTraditional: return chineseTraditional;
        case eLanguage::Spanish: return spanish;
        case eLanguage::Portuguese: return portuguese;
        case eLanguage::Vietnamese: return vietnamese;
        case eLanguage::Russian: return russian;
        case eLanguage::Arabic: return arabic;
        case eLanguage::Turkish: return turkish;
        case eLanguage::Italian: return italian;
        case eLanguage::Polish: return polish;
        case eLanguage::Ukrainian: return ukrainian;
        case eLanguage::Indonesian: return indonesian;
        // A new language needs a field in the row and a case above; until then it is shown in
        // English.
        default: return english;
    }
}

void SubTable_String::LoadStringIdTable(iTableLoader& loader) {
    // Both files are in the full list too, so a later load of everything brings these strings
    // again along with the rest.
    constexpr std::string_view kFiles[] = {"System_String", "StringCommon_String"};
    LoadFiles(loader, kFiles);
}
