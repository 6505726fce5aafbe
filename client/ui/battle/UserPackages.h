#pragma once

#include "client/data/player/account/SubPlayerData_GameInfo.h"
#include "client/data/player/events/SubPlayerData_Event.h"

/// The packages for newcomers and for those who have come back, some days long.
struct UserPackages {
    /// None for a player of neither kind.
    static std::optional<DateTime> EndTime();
    static bool IsOpen(UserType type, eHotTime hotTime);

    /// The offer runs, and he hasn't bought all of it.
    static bool HasAnyLeft(eHotTime hotTime);

    // Each opens its popup, if there is such an offer.
    static void Show(UserType type);
    /// That of the week, for everybody.
    static void ShowEvent();
};
