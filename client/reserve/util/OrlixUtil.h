#pragma once

#include <optional>
#include <string>
#include <string_view>

#include "client/DOduradira/SharedWithServer/Define/OsType.h"

class Table;

struct OrlixUtil {
    /// Always none: this game derives no product id of the store from a shop item's.
    static std::optional<std::string> Create_ProductId(const Table&, OsType, std::string_view /*definitionId*/) {
        return std::nullopt;
    }
};
