/*
 * Checks how times are written, moved between zones and compared with resets, periods and weekly
 * windows. Most tests are tables of cases with dates from March, so that weekdays are easy to
 * tell. The current moment is passed in as a value, except where the device's own clock and zone
 * matter and a TestDevice supplies them. Edges are tried at the exact moment and just beside it,
 * since the helpers differ in which edge belongs to them.
 */
#include "client/DOduradira/Util/TimeUtil.h"

#include <cmath>

#include "client/DOduradira/JTableManager.h"
#include "client/DOduradira/Util/Extensions/DateTimeExtension.h"
#include "client/DOduradira/Util/UpdateInterval.h"
#include "tests/support/Tables.h"
#include "tests/support/TestDevice.h"

using Form = TimeUtil::GetTimeStringType;

/// In March 2024, whose first day is a Friday.
static DateTime March(int day, int hour = 0, int minute = 0, int second = 0) {
    return {2024, 3, day, hour, minute, second};
}

TEST(TimeUtil, WritesDurations) {
    // 3725.4 seconds are 1:02:05.4. Flexible shows hours and days only when there are any, MinSec
    // drops both, and HourMinSec drops the days. 86460 gives 01: because Flexible_HourMin has no
    // days and the hour is zero. Tenths are cut off, as 0.96 gives .9, but the time is first
    // rounded on a finer scale, so 59.9996 becomes a full minute. A negative time shows its hours
    // even when they are zero, and an unknown form gives nothing.
    const std::tuple<double, Form, std::string> cases[] = {{3725.4, Form::Flexible, "1:02:05"},
                                                           {3725.4, Form::Flexible_F1, "1:02:05.4"},
                                                           {3725.4, Form::MinSec, "02:05"},
                                                           {3725.4, Form::MinSec_F1, "02:05.4"},
                                                           {3725.4, Form::HourMinSec, "01:02:05"},
                                                           {3725.4, Form::HourMinSec_F1, "01:02:05.4"},
                                                           {3725.4, Form::Flexible_HourMin, "1:02:"},
                                                           {90061, Form::Flexible, "1.01:01:01"},
                                                           {86400, Form::Flexible, "1.00:00:00"},
                                                           {86460, Form::Flexible_HourMin, "01:"},
                                                           {90061, Form::HourMinSec, "01:01:01"},
                                                           {36000, Form::Flexible, "10:00:00"},
                                                           {59, Form::Flexible, "00:59"},
                                                           {0.96, Form::MinSec_F1, "00:00.9"},
                                                           {59.9996, Form::MinSec, "01:00"},
                                                           {-5, Form::Flexible, "-00:00:05"},
                                                           {-90061, Form::Flexible, "-1.01:01:01"},
                                                           {-0.0004, Form::Flexible, "00:00"},
                                                           {5, Form(7), ""}};
    for (const auto& [seconds, form, text] : cases) EXPECT_EQ(TimeUtil::Get_TimeString(seconds, form), text);
    // The first flag puts the unit words in place of the colons, the second a space after each.
    EXPECT_EQ(TimeUtil::Get_TimeString(90061, Form::Flexible, true, true, "d", "h", "m", "s"), "1d 01h 01m 01s");
    EXPECT_EQ(TimeUtil::Get_TimeString(3725, Form::Flexible, false, true, "d", "h", "m", "s"), "1: 02: 05");
    // Neither NaN nor a length of some 300,000 years fits a time span.
    EXPECT_ANY_THROW(TimeUtil::Get_TimeString(NAN, Form::MinSec));
    EXPECT_ANY_THROW(TimeUtil::Get_TimeString(1e13, Form::MinSec));
}

TEST(TimeUtil, WritesWhatRemainsInThePlayersWords) {
    JTableManager::SetRootTable(LoadTables({{"System_String",
                                             "StrID\tEnglish\nStr_Word_Day\td\nStr_Word_Hour2\th\n"
                                             "Str_Format_RemainTimeDayHour2\t{0}d{1}h\n"
                                             "Str_Format_RemainTimeHourMin2\t{0}h{1}m\n"
                                             "Str_Format_RemainTimeMinSecond\t{0}m{1}s\n"
                                             "Str_Format_RemainTimeSecond\t{0}s\n"}}));
    // From a day on, days and hours are written. Below that comes the clock form, or in the
    // compact text the two largest units, or seconds alone. Half a second still counts as time
    // left, as 0s, but zero and less have no compact text.
    const std::tuple<double, std::string, std::optional<std::string>> cases[] = {
        {86400, "1d 0h", "1d0h"}, {86399.9, "23:59:59", "23h59m"}, {3599, "00:59:59", "59m59s"},
        {0.5, "00:00:00", "0s"},  {0, "00:00:00", std::nullopt},   {-90000, "00:00:00", std::nullopt}};
    for (const auto& [seconds, text, compact] : cases) {
        EXPECT_EQ(TimeUtil::Get_TimeString(TimeSpan::FromSeconds(seconds)), text);
        EXPECT_EQ(ToCompactText(TimeSpan::FromSeconds(seconds)), compact);
    }
}

TEST(TimeUtil, ShiftsByOffsetsButLeavesNever) {
    const DateTime utc = March(1, 20).WithKind(DateTimeKind::Utc);
    // 330 minutes are 5:30, so 20:00 becomes 1:30 of the next day.
    EXPECT_EQ(TimeUtil::ToLocalTime_ByUtcOffsetMin(utc, 330), March(2, 1, 30));
    EXPECT_EQ(TimeUtil::ToLocalTime(utc, {}).Kind(), DateTimeKind::Unspecified);
    EXPECT_EQ(TimeUtil::ToUtcTimeMin(March(2, 1, 30), 330), utc);
    // kMin stands for never and must stay recognisable; taking nine hours off it would also leave
    // the range of dates.
    EXPECT_EQ(TimeUtil::ToUtcTimeMin(DateTime::kMin, 540), DateTime::kMin);
    EXPECT_EQ(TimeUtil::ToLocalTime_ByUtcOffsetMin(DateTime::kMin, 540), DateTime::kMin);
}

TEST(TimeUtil, DeviceTimesIgnoreDaylightSaving) {
    TestDevice device;
    device.clock.SetZone(*TimeZone::Find("Europe/Berlin"));
    device.clock.Set({2024, 7, 1, 22, 30});
    const TimeSpan seoul(9, 0, 0);
    // In July Berlin is two hours ahead of UTC, but these helpers use the one hour of standard
    // time: noon in Seoul is 3:00 UTC and 4:00 here.
    EXPECT_EQ(TimeUtil::GetDeviceTimeFromUtc({2024, 7, 1, 12}), DateTime(2024, 7, 1, 13));
    EXPECT_EQ(TimeUtil::GetDeviceTimeFromLocal({2024, 7, 1, 12}, seoul), DateTime(2024, 7, 1, 4));
    // 7:00 in Seoul falls on -1:00 here and is wrapped to 23:00; a time past midnight is not
    // wrapped and stays 25:00.
    EXPECT_EQ(TimeUtil::GetDeviceTimeOfDay({7, 0, 0}, seoul), TimeSpan(23, 0, 0));
    EXPECT_EQ(TimeUtil::GetDeviceTimeOfDay({20, 0, 0}, {-4, 0, 0}), TimeSpan(25, 0, 0));
    // The days and the milliseconds of the span are dropped. The date does heed daylight saving:
    // 22:30 UTC is 0:30 on 2 July in Berlin.
    EXPECT_EQ(ToDateTime(TimeSpan(3, 4, 5, 6, 700)), DateTime(2024, 7, 2, 4, 5, 6)) << "the device's own date has it";
}

TEST(TimeUtil, FindsAResetBetweenTwoMoments) {
    // With an offset of 9, a reset at 0 falls at 15:00 UTC, and hour 24 means the same as 0. If
    // now lies an hour before last on the same date there is no reset, but a whole day back counts
    // as one. A last of kMin must bear a negative offset without leaving the range.
    const std::tuple<DateTime, DateTime, int, int, bool> cases[] = {{March(2, 4, 59), March(2, 5), 0, 5, true},
                                                                    {March(2, 5), March(3, 4, 59), 0, 5, false},
                                                                    {March(2, 14, 59), March(2, 15), 9, 0, true},
                                                                    {March(2, 14, 59), March(2, 15), 9, 24, true},
                                                                    {March(2, 23), March(3, 1), -3, 0, false},
                                                                    {March(2, 5), March(2, 4), 0, 5, false},
                                                                    {March(3), March(2), 0, 5, true},
                                                                    {DateTime::kMin, March(2), -9, 5, true}};
    for (const auto& [last, now, offset, hour, isOver] : cases)
        EXPECT_EQ(TimeUtil::IsCheck_ResetTimeOver_OncePerDay(now, last, offset, hour), isOver) << last.ToString();

    int32_t hours[] = {18, 6, 12};
    // The hour 12 is reached exactly, which counts. The hours may come in any order, since they
    // are sorted in place, as the caller sees below.
    EXPECT_TRUE(TimeUtil::IsCheck_ResetTimeOver_ManyPerDay(March(2, 12), March(2, 11), 0, hours));
    EXPECT_FALSE(TimeUtil::IsCheck_ResetTimeOver_ManyPerDay(March(2, 17), March(2, 12), 0, hours));
    EXPECT_THAT(hours, testing::ElementsAre(6, 12, 18));
    // Without hours there is no reset, even after a week.
    EXPECT_FALSE(TimeUtil::IsCheck_ResetTimeOver_ManyPerDay(March(9), March(2), 0, {}));
}

TEST(TimeUtil, APeriodHasItsEndButNotItsStart) {
    using enum TimeUtil::PeriodStateType;
    // Waiting begins two hours ahead, at 8:00 exactly, and still holds at the start itself. The
    // last moment in progress is the end.
    const DateTime start = March(2, 10), end = March(3);
    const std::pair<DateTime, TimeUtil::PeriodStateType> cases[] = {
        {March(2, 7, 59), LATERPROGRESS}, {March(2, 8), WAITING}, {start, WAITING},
        {start.AddTicks(1), INPROGRESS},  {end, INPROGRESS},      {end.AddTicks(1), EXPIRED}};
    for (const auto& [now, state] : cases) EXPECT_EQ(TimeUtil::Get_TimePeriod_State(now, start, end, 2), state);
}

TEST(TimeUtil, AWeeklyWindowIsTheLatestThatHasOpened) {
    using enum DayOfWeek;
    // The window opens on 1 and 8 March at 10:00. It has its start but not its end, the reverse of
    // the period above. Before the opening on the 8th the window of the week before still counts,
    // and one that ends at its own opening hour lasts a full week.
    const std::tuple<DayOfWeek, int, DateTime, DateTime, DateTime, bool> cases[] = {
        {Monday, 10, March(2), March(1, 10), March(4, 10), true},
        {Monday, 10, March(4, 10), March(1, 10), March(4, 10), false},
        {Monday, 10, March(8, 9), March(1, 10), March(4, 10), false},
        {Friday, 12, March(8, 10), March(8, 10), March(8, 12), true},
        {Friday, 10, March(8, 9), March(1, 10), March(8, 10), true}};
    for (const auto& [endDay, endHour, now, start, end, isIn] : cases) {
        const TimeUtil::TimeInDuration window(Friday, 10, endDay, endHour, now);
        EXPECT_EQ(std::tuple(window.realStartDateTime, window.realEndDateTime, window.duration, window.isInDuration),
                  std::tuple(start, end, end - start, isIn));
    }
}

TEST(DateTimeExtension, SnapsToMultiplesOfAnInterval) {
    const DateTime ten = March(1, 10), next = March(1, 10, 1);
    // Each row holds the time, then its floor, round and ceil. Half a minute goes up, and one tick
    // less goes down.
    const std::array<DateTime, 4> cases[] = {{ten, ten, ten, ten},
                                             {ten.AddTicks(1), ten, ten, next},
                                             {March(1, 10, 0, 30).AddTicks(-1), ten, ten, next},
                                             {March(1, 10, 0, 30), ten, next, next}};
    const TimeSpan minute(0, 1, 0);
    for (const auto& [time, floor, round, ceil] : cases)
        EXPECT_EQ(std::tuple(Floor(time, minute), Round(time, minute), Ceil(time, minute)),
                  std::tuple(floor, round, ceil));
    // An interval of zero has no multiples to snap to and gives kMin.
    EXPECT_EQ(Round(ten, {}), DateTime::kMin);
    EXPECT_THROW(Ceil(DateTime::kMax, minute), std::out_of_range);
}

TEST(DateTimeExtension, StaysInItsWeekAndNeverWrapsAround) {
    // Weeks begin on Sunday, so the Sunday of Saturday 2 March lies behind it and the Saturday of
    // Sunday 3 March ahead.
    EXPECT_EQ(ThisWeeklyTime(March(2, 23), DayOfWeek::Sunday, 5), DateTime(2024, 2, 25, 5));
    EXPECT_EQ(ThisWeeklyTime(March(3), DayOfWeek::Saturday, 5), March(9, 5));
    EXPECT_EQ(AddMinutesForAction(AddHoursForAction(March(2).AddTicks(1), -1), 2), March(1, 23, 2).AddTicks(1));
    // At ten million ticks a second this product is a multiple of 2^64 and would wrap to 0,
    // leaving the date as it was, so the overflow must be noticed.
    EXPECT_ANY_THROW(AddSecondsForAction(March(1), int64_t{1} << 57));
}

TEST(UpdateInterval, KeepsItsGridAndMakesUpForNothing) {
    UpdateInterval gate(1);
    // After 1.25 the next call is due at 2, not at 2.25, since the grid stays on whole seconds.
    // The call at 5.5 stands for all the seconds missed, so 5.9 is not due but 6 is.
    const std::pair<float, bool> calls[] = {{0, true},   {0.5, false},  {1.25, true}, {2, true},
                                            {5.5, true}, {5.9f, false}, {6, true}};
    for (const auto& [time, isDue] : calls) EXPECT_EQ(gate.IsOnTime(time), isDue) << time;
    // Reset counts the interval anew from 6.5, so 7 is too early, while after Init the first call
    // is due again.
    gate.Reset(6.5);
    EXPECT_FALSE(gate.IsOnTime(7));
    gate.Init();
    EXPECT_TRUE(gate.IsOnTime(0));
}
