#pragma once

#include "client/data/player/PlayerData.h"

/// When the player's daily and weekly contents are due again. Both begin at midnight on the server of his creation.
class SubPlayerData_PeriodicReset : public SubPlayerData {
public:
    void SetInitialData() override;

    /// These two answer in that server's time.
    DateTime IsCalcNextDailyReset() const;
    DateTime IsCalcNextWeeklyReset(DayOfWeek day) const;
    bool IsPossibleDailyReset(DateTime utcNow) const;
    bool IsPossibleWeeklyReset(DateTime utcNow, DayOfWeek day) const;

    void InvokeDailyReset() { OnApplied_DailyReset.Raise(); }

    DateTime resetDailyUtcTime;  // only a new login moves it
    DateTime resetWeeklyUtcTime;
    Event<> OnApplied_DailyReset;

    FIELDS(SubPlayerData_PeriodicReset, resetDailyUtcTime, resetWeeklyUtcTime);
};
