/*
 * Claims the gifts of attendance calendars day by day while orders move the clock. The cases cover
 * the order of the days, the limit of one gift a day, the new start after the last gift, and a
 * calendar that begins in the middle of a week.
 */
#include "client/DOduradira/SharedWithServer/Define/ContentId.h"
#include "client/data/tables/events/SubTable_Attendance.h"
#include "client/net/commands/StatusCommands.h"
#include "tests/localserver/PlayTest.h"
#include "tests/localserver/SeasonsTest.h"

namespace {

TEST_F(PlayTest, ACalendarPaysOnceADay) {
    OpenContent(ContentId::Attendance);
    const auto claim = [this](int32_t day) {
        return Ask<PacketEnum::Attendance>({.attendanceKey = 1, .order = day})->GetResult();
    };
    // The same day 2 is refused for two reasons: here because day 1 is still unclaimed, and
    // further down because today's gift has been taken.
    EXPECT_EQ(claim(2), eStatus::NotYet);
    EXPECT_EQ(claim(1), eStatus::Success);
    EXPECT_EQ(claim(2), eStatus::AlreadyProcessed);
    Order("advance 86400");
    EXPECT_EQ(Ask<DailyChanged>()->attendance.value().At(1).canReward, 1);
    EXPECT_EQ(claim(2), eStatus::Success);
    EXPECT_EQ(Ask<PacketEnum::Attendance>({.attendanceKey = 2, .order = 1})->GetResult(), eStatus::NotOpen);
}

TEST_F(PlayTest, ACalendarWaitsUntilItIsFullAndThenBeginsAnew) {
    OpenContent(ContentId::Attendance);
    for (const int32_t key : {1, 1001}) {
        const auto days = std::ssize(server->GetRealm().Tables().Get<SubTable_Attendance>().Get_Item(key));
        for (int32_t day = 1; day <= days; ++day) {
            EXPECT_TRUE(Ask<PacketEnum::Attendance>({.attendanceKey = key, .order = day})) << key << ": " << day;
            // Two days pass between claims, so a day is missed each time and the next number must
            // still be the one that is due.
            Order("advance 172800");
        }
        EXPECT_EQ(Ask<AttendanceInfo>()->attendance->At(key).order, 0);
    }
}

TEST_F(SeasonsTest, WhoHasComeBackFillsHisCalendarFromAnyDayOfTheWeekOn) {
    // This is a Wednesday, so the seven claims run across the end of a week.
    Order("clock 2025-03-05T12:00:00Z");
    LogInAgain();
    for (int32_t day = 1; day <= 7; ++day) {
        EXPECT_TRUE(Ask<PacketEnum::Attendance>({.attendanceKey = 1120, .order = day})) << day;
        Order("advance 86400");
    }
}

}  // namespace
