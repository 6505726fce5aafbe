#pragma once

#include <string_view>

#include "client/reserve/records/GuildRecords.h"
#include "engine/objects/Routine.h"

/// What the clan screens share.
struct GuildUtil {
    // The names of their states.
    static constexpr std::string_view StrNotFull = "Not Full", StrFull = "Full";
    static constexpr std::string_view StrOpen = "Open", StrWait = "Wait", StrLock = "Lock";
    static constexpr std::string_view StrJoin = "Join", StrCancel = "Cancel", StrDisable = "Disable";
    static constexpr std::string_view StrRecommand = "Recommand", StrChatDragable = "ChatDragable";

    // Whether the screen may go on after this result. None of them has a message to show.
    static bool ShowMessageBox(GuildActionResponse::ResultType) { return false; }
    static bool ShowMessageBox(GuildJoinResponse::ResultType) { return false; }
    static bool ShowMessageBox(GuildRankResponse::ResultType result) {
        return result == GuildRankResponse::ResultType::Success;
    }

    // Around an exchange with the server: the battle stands still under the waiting overlay. Both wait for a battle.
    static Routine CR_StartHoldGame();
    static Routine CR_EndHoldGame();
};
