#pragma once

#include <span>

#include "client/data/player/events/SubPlayerData_Event.h"

/// How event screens speak of time. Times are Unix times as the server sends them, in seconds or in milliseconds; below
/// 1 means none.
struct EventUIUtil {
    /// In milliseconds; 0 for none.
    static int64_t NormalizeUnixMs(int64_t time);
    static int64_t GetNowUnixMs();

    /// Null before the login, too.
    static const DataEventItem* GetOpenEvent(EventItemType type);
    struct EventRange {
        DateTime begin, end;
    };
    /// From the first begin to the last end of those that are open; none when none is.
    static std::optional<EventRange> TryGetEventRange(std::span<const EventItemType> types);

    /// "2d 3h", "3h 4m", "4m 5s" or "5s", and when nothing remains that the results are being counted.
    static std::string FormatRemainTime(TimeSpan remains);
    /// FormatRemainTime down to "0s".
    static std::string FormatRemainTimeNoSettlement(TimeSpan remains);
    // Until an end; empty without one.
    static std::string FormatRemainTimeMsUtc(int64_t endTimeMsUtc);
    static std::string FormatRemainTimeMsUtcNoSettlement(int64_t endTimeMsUtc);

    /// Both ends count.
    static bool IsSettlementPeriod(int64_t seasonEndTimeMsUtc, int64_t settlementTimeMsUtc);
    /// Counts down to the settlement if there is one, else to the season's end. Empty without both.
    static std::string FormatSeasonRemainTime(int64_t seasonEndTimeMsUtc, int64_t settlementTimeMsUtc);
};
