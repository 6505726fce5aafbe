#pragma once

#include "client/DOduradira/JCoreSingleton.h"
#include "engine/values/DateTime.h"
#include "engine/values/OrderedMap.h"

/// What "now" is for the whole client: the server's last word, plus the real time since. Alarms and the change of day
/// are looked at once a second, and only while a player is logged in, no request waits and the game is in front.
class JTimer : public JCoreSingleton<JTimer> {
public:
    static constexpr int32_t ALRAM_ATTENDANCE_ID = 10'000'000, ALRAM_INGAME_ID = 20'000'000,
                             ALRAM_INACTIVE_ID = 30'000'000;

    /// The same for all readers of a frame, unless it is forced. The device's until the server has answered.
    DateTime Get_UTCNow(bool force = false) {
        return !force && _cachedFrame == Time::Frame() ? _cachedUtcNow : ReadClock();
    }
    /// With every answer of the server.
    void Set_UTCTime(DateTime serverUtc);
    void Clear_Cache() { _cachedFrame = kNoFrame; }

    /// In the device's zone, with daylight saving.
    DateTime Get_ServerLocalNow();
    /// Likewise without it.
    DateTime Get_DeviceNow();
    /// By how much the device's clock is ahead.
    TimeSpan Get_Diff_DeviceLocalNow();
    /// A time of day of the player's server as the device shows it; zero before the login.
    static TimeSpan Get_DeviceTimeOfDay(TimeSpan timeOfDay);
    /// The next 08:00 UTC, when what is limited by the day is to be had again.
    DateTime GetNextDay();
    /// The next Monday 08:00 UTC, which is 17:00 in Korea.
    DateTime GetNextMondayFivePM();

    void ApplyLogin() { UpdateNextResetTime(); }
    /// The next 08:00 UTC, and a few seconds so that not all players ask the server at once.
    void UpdateNextResetTime();
    Event<> OnDailyChanged;  // once, however many days have passed

    // Each takes the place of an alarm with the same id.
    void Add_AlarmCall(int32_t id, DateTime utc, Callback<int32_t> action);
    void Add_Alram_Noti(int32_t id, DateTime utc, std::string noti);  // shown as a toast
    void Remove_Alarm(int32_t id) { _alarms.Remove(id); }

    void OnFrame() override;

private:
    static constexpr int kNoFrame = -1;

    struct Alarm {
        DateTime time;
        Callback<int32_t> action;
    };

    DateTime ReadClock();
    void CheckAlarms();
    void CheckDailyChange();

    DateTime _lastServerUtc;          // kMin until the server has answered
    float _realTimeOfLastServer = 0;  // seconds
    DateTime _cachedUtcNow;
    int _cachedFrame = kNoFrame;
    DateTime _dailyResetTime;
    OrderedMap<int32_t, Alarm> _alarms;
    float _untilNextCheck = 0;  // seconds

    FIELDS(JTimer);
};
