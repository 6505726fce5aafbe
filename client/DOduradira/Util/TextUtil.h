#pragma once

#include <cstdint>
#include <string>
#include <string_view>

/// Builds and removes the markup that labels understand.
struct TextUtil {
    static constexpr int32_t kNoSize = -1;

    /// The colour is as the markup takes it, "#0099ff", or empty for none. Labels know no italics, and
    /// show that tag as it is.
    static std::string RichText(std::string_view text, bool bold, std::string_view color = {}, int32_t size = kNoSize,
                                bool italic = false);

    /// Without anything that looks like a tag: "<", something, ">". What is left forms no new one.
    static std::string WithoutTags(std::string_view text);

    /// Colours what stands between a pair of these symbols, or after a last single one, and drops them. The code has no
    /// "#".
    static std::string Get_Marking_TextColorWithSymbol(std::string_view text, char symbol, std::string_view colorCode);
    /// "#white#" and "*red*".
    static std::string Get_Marking_TextColor(std::string_view text);
};
