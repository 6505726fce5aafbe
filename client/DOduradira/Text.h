#pragma once

#include "client/DOduradira/JTableManager.h"

/// `Text(StringId::Str_Word_Count, 3)`: in the player's language, its places filled.
template <class... Args> std::string Text(std::string_view stringId, const Args&... arguments) {
    if constexpr (sizeof...(Args) == 0)
        return JTableManager::Get_String(stringId);
    else
        return JTableManager::Get_StringFormat(stringId, {arguments...});
}
