/*
 * Describes the skins, keyed by skinId. A row drops its empty voice cells when it is read, and its
 * string ids are handed to the table for checking.
 */
#pragma once

#include "client/data/tables/Table.h"

/// Another look for a dragon.
struct SubTableItem_CharacterSkin : SubTableItem {
    std::string_view skinId, prefabName;
    std::string_view pairStatId;  // the bonus that comes with it
    std::string_view strId_Name, strId_Tip, strId_Description, iconSpriteName;
    bool isDefaultSkin = false, isSkinVoiceOverrided = false;
    std::vector<std::string_view> voiceId_List;

    /// With details, for the interface.
    std::string ModelPath() const;

    // Later voices move up into a gap, so a place in the list isn't the column number.
    void OnRead() { std::erase(voiceId_List, ""); }
    void Check() const { table->CheckStrIds({strId_Name, strId_Tip, strId_Description}); }
    FIELDS(SubTableItem_CharacterSkin, skinId, prefabName, pairStatId, strId_Name, strId_Tip, strId_Description,
           iconSpriteName, isDefaultSkin, isSkinVoiceOverrided, voiceId_List);
};

class SubTable_CharacterSkin : public KeyedTable<&SubTableItem_CharacterSkin::skinId> {};
