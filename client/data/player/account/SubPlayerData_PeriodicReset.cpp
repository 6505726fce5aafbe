/*
 * Finds when the daily and weekly resets fall due, by moving the time of the last one, in the
 * server's local time, on to the next midnight. A new player counts as reset at his creation.
 */
#include "client/data/player/account/SubPlayerData_PeriodicReset.h"

#include "client/DOduradira/SharedWithServer/Define/RepeatDateTime.h"

STORE(SubPlayerData_PeriodicReset);

void SubPlayerData_PeriodicReset::SetInitialData() {
    resetDailyUtcTime = resetWeeklyUtcTime = playerData->createdDateTime;
}

DateTime SubPlayerData_PeriodicReset::IsCalcNextDailyReset() const {
    const RepeatDateTime midnight{.repeatDateType = RepeatDateType::Daily};
    return midnight.Get_NextTime(playerData->ToLocalTime(resetDailyUtcTime));
}

DateTime SubPlayerData_PeriodicReset::IsCalcNextWeeklyReset(DayOfWeek day) const {
    const RepeatDateTime midnight{.repeatDateType = RepeatDateType::Weekly, .dayOfWeek = int32_t(day)};
    return midnight.Get_NextTime(playerData->ToLocalTime(resetWeeklyUtcTime));
}

bool SubPlayerData_PeriodicReset::IsPossibleDailyReset(DateTime utcNow) const {
    // Both sides have to be local time. After a reset at 22:00, 23:59 is too early and 00:00 is
    // already due.
    return playerData->ToLocalTime(utcNow) >= IsCalcNextDailyReset();
}

bool SubPlayerData_PeriodicReset::IsPossibleWeeklyReset(DateTime utcNow, DayOfWeek day) const {
    return playerData->ToLocalTime(utcNow) >= IsCalcNextWeeklyReset(day);
}
