#pragma once

#include "client/data/player/actions/ActionItem.h"

// The login, the passing of time, and the player's settings.

struct ActionItem_EveryHourRefresh : ClientActionItem {};

struct ActionItem_LogIn : ClientActionItem {
    struct Log : ActionLog {
        int64_t uid = 0;
        std::string clientVersion, ipAddress;
    };
    int64_t uid = 0;
    std::string clientVersion;
    ActionResultType Run(PlayerData& player) override;
};

struct ActionItem_Noti_Refresh : ClientActionItem {};

/// Succeeds once, when the player is far enough to be asked for a review.
struct ActionItem_ReviewRecommand : ClientActionItem {
    ActionResultType Run(PlayerData& player) override;
};

/// Of no branch: a setting is no part of the player's data.
struct ActionItem_SetUserSetting : ActionItem {};

/// Succeeds once in each week, which begins on Sunday.
struct ActionItem_WeeklyReset : ClientActionItem {
    enum class FailType { NotYetRefreshDayOfWeek };
    FailType failType = {};
    ActionResultType Run(PlayerData& player) override;
};
