/*
 * Checks local time, zone offsets and stopwatches against a clock that the test sets and advances
 * by hand, and then the real clock against the system's.
 */
#include "engine/device/Clock.h"

#include <ctime>

#include <gtest/gtest.h>

#include "engine/device/Stopwatch.h"
#include "tests/support/TestDevice.h"

namespace {

TEST(Clock, TellsTheOffsetInForceFromTheStandardOne) {
    // Offsets are in hours. Berlin still has summer time in mid-October, hence 2 against 1; in
    // Sydney January is summer, and St. John's lies half an hour off the full hours.
    const struct {
        const char* zone;
        int32_t month;
        double offset, standard;
    } cases[] = {{"Europe/Berlin", 1, 1, 1},
                 {"Europe/Berlin", 10, 2, 1},
                 {"Australia/Sydney", 1, 11, 10},
                 {"America/St_Johns", 7, -2.5, -3.5},
                 {"Asia/Seoul", 7, 9, 9}};
    TestDevice device;
    for (const auto& [zone, month, offset, standard] : cases) {
        SCOPED_TRACE(zone);
        const DateTime now(2025, month, 15, 12, 0, 0);
        device.clock.Set(now);
        device.clock.SetZone(TimeZone::Find(zone).value());
        EXPECT_EQ(Clock::Offset().TotalHours(), offset);
        EXPECT_EQ(Clock::StandardOffset().TotalHours(), standard);
        EXPECT_EQ((Clock::LocalNow() - now).TotalHours(), offset);
        EXPECT_EQ(Clock::Zone().ToUtc(Clock::LocalNow()), now);
    }
    EXPECT_FALSE(TimeZone::Find("Korea Standard Time"));
}

TEST(Clock, AStopwatchFollowsTimeThatPassesButNotTheSettingOfTheClock) {
    TestDevice device;
    const Stopwatch stopwatch;
    // Setting the clock back by years must leave the stopwatch alone, while the 60 seconds that
    // follow count for both.
    device.clock.Set(DateTime(2001, 1, 1, 0, 0, 0));
    device.clock.Advance(60);
    EXPECT_EQ(stopwatch.ElapsedSeconds(), 60);
    EXPECT_EQ(Clock::UtcNow(), DateTime(2001, 1, 1, 0, 1, 0));
}

TEST(Clock, TheRealOneAgreesWithTheSystem) {
    const Replacement<ClockSource> real(ClockSource::Real());
    // The two clocks are read one after the other, so the comparison leaves 30 seconds of room.
    EXPECT_NEAR(Clock::UtcNow().UnixSeconds(), std::time(nullptr), 30);
}

}  // namespace
