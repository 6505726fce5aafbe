/*
 * Checks when an attendance calendar counts as finished and when an event calendar counts as open.
 * The tables supply the days and the period, SetAttendanceInfo supplies the player's progress, and
 * ServerTime moves the clock.
 */
#include "client/data/player/events/SubPlayerData_Attendance.h"

#include "client/data/tables/events/SubTable_Attendance.h"
#include "tests/Game.h"

namespace {

class Attendances : public testing::Test {
protected:
    TestPlayer player{{{"Attendance", Tsv("EventId Day; 1 2; 1 1; 1000 1")},
                       {"EventAttendanceInfo",
                        Tsv(Format("Id StartTime EndTime; 1000 {0} {1}",
                                   {Utc("2025-01-10").UnixMilliseconds(), Utc("2025-01-20").UnixMilliseconds()}))}}};
    SubPlayerData_Attendance& store = player.Get<SubPlayerData_Attendance>();
};

}  // namespace

TEST_F(Attendances, ACalendarIsFinishedWhenFullOrUnbegunAndNothingWaits) {
    // Calendar 1 has two days, so order 2 is full. Only a canReward of 1 means that a reward
    // waits: with 2 the full calendar is finished.
    const int32_t cases[][3] = {{0, 0, true}, {0, 1, false}, {1, 0, false}, {2, 0, true}, {2, 1, false}, {2, 2, true}};
    for (const auto [order, canReward, isFinished] : cases) {
        store.SetAttendanceInfo({{1, {.canReward = canReward, .order = order}}});
        EXPECT_EQ(store.GetAttendanceInfo(1)->IsFinished(), isFinished) << order << " " << canReward;
    }
    // The table lists day 2 first, so the rows have to be sorted by day.
    EXPECT_EQ(store.GetAttendanceInfo(1)->tableList.front()->day, 1);
}

TEST_F(Attendances, OnlyAnEventsCalendarWithinItsPeriodCountsAsAnEvent) {
    store.SetAttendanceInfo({{1000, {.canReward = 1}}});
    // A second answer adds to the first, so 1000 remains. Calendar 1001 has no table rows and is
    // not stored.
    store.SetAttendanceInfo({{1, {.canReward = 1}}, {1001, {.canReward = 1}}});
    EXPECT_FALSE(store.GetAttendanceInfo(1001));
    for (const auto& [now, isOpen] : {std::pair("2025-01-09 23:59:59", false),
                                      {"2025-01-10 00:00:00", true},
                                      {"2025-01-20 00:00:00", true},
                                      {"2025-01-20 00:00:01", false}}) {
        ServerTime(now);
        EXPECT_EQ(store.IsOpenEventAttendance(), isOpen) << now;
    }
}
