#pragma once

#include <cstdint>
#include <string>
#include <string_view>

/// What a clan's emblem is put together from. Some have no picture yet.
struct EmblemPart {
    std::string_view kind;
    int32_t count = 0;

    std::string Name(int32_t index) const { return std::string(kind) + std::to_string(index); }
};

inline constexpr EmblemPart kEmblemFlags{"UI_ClanEmblem_Flag_", 12}, kEmblemSymbols{"UI_ClanEmblem_Symbol_", 35};
