#pragma once

#include <vector>

#include "client/DOduradira/JScriptableSingleton.h"
#include "engine/device/SystemLanguage.h"
#include "engine/values/OrderedMap.h"

/// The few texts that are built in for the time before any table is loaded.
class JSystemString : public JScriptableSingleton<JSystemString> {
public:
    struct SystemStringInfo {
        std::string id, value;           // the value in English
        std::vector<std::string> words;  // in every language that has it
        FIELDS(SystemStringInfo, id, value, words);
    };

    /// In the player's language, else in English. Empty for an id that it lacks.
    static std::string Get_String(std::string_view stringId);

    std::string table;  // the file of the string table that it reads, so that no text is written twice
    int32_t count = 0;  // of the ids
    std::vector<SystemStringInfo> systemStringInfo_List;
    OrderedMap<std::string, OrderedMap<std::string, std::string>> systemString_Dic;  // by id and name of the language

    void Set_SystemStringInfo_List(const decltype(systemString_Dic)& texts) { count = int32_t(texts.size()); }

private:
    void OnLoad() override;

    FIELDS(JSystemString, table);
};

/// Texts that shall take the place of those of the string table. This client applies none.
class JStringOverrider : public JScriptableSingleton<JStringOverrider> {
public:
    struct StringOverriderInfo {
        std::string id;
        SystemLanguage language = SystemLanguage::Unknown;
        std::string value;
        FIELDS(StringOverriderInfo, id, language, value);
    };

    void Apply() const {}

    std::vector<StringOverriderInfo> StringOverriderInfo_List;

    FIELDS(JStringOverrider, StringOverriderInfo_List);
};
