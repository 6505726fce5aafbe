#pragma once

#include <optional>
#include <string>
#include <string_view>

/// Content by names without their endings, as tables and settings write them: "tables/Sound".
struct Resources {
    /// The file of exactly that path, else the first that adds an ending to it: "tables/Sound.tsv".
    static std::optional<std::string> Find(std::string_view name);
    /// Without a byte-order mark at its start.
    static std::optional<std::string> LoadText(std::string_view name);
};
