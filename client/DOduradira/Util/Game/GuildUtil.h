#pragma once

#include <string_view>

/// What the clan screens share.
struct GuildUtil {
    // The names of their states.
    static constexpr std::string_view StrNotFull = "Not Full", StrFull = "Full";
    static constexpr std::string_view StrOpen = "Open", StrWait = "Wait", StrLock = "Lock";
    static constexpr std::string_view StrJoin = "Join", StrCancel = "Cancel", StrDisable = "Disable";
    static constexpr std::string_view StrRecommand = "Recommand", StrChatDragable = "ChatDragable";
};
