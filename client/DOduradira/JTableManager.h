#pragma once

#include "engine/values/Format.h"

/// Holds the loaded tables.
struct JTableManager {
    /// The text of a string id in the player's language, with its places filled.
    static std::string Get_StringFormat(std::string_view stringId, std::initializer_list<FormatArgument> arguments);
};
