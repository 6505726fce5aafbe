#include "client/data/player/account/SubPlayerData_PeriodicReset.h"

#include "client/DOduradira/Services/JTimer.h"
#include "tests/Game.h"

TEST(SubPlayerData_PeriodicReset, DaysAndWeeksEndAtMidnightOnThePlayersServer) {
    const struct {
        const char* login;
        int32_t offsetMin;
        DayOfWeek weekStart;
        const char *nextDay, *nextWeek;  // UTC
    } kCases[] = {
        {"2025-01-15 14:00", 540, DayOfWeek::Sunday, "2025-01-15 15:00", "2025-01-18 15:00"},
        {"2025-01-18 14:59", 540, DayOfWeek::Sunday, "2025-01-18 15:00", "2025-01-18 15:00"},  // Saturday's last minute
        {"2025-01-18 15:00", 540, DayOfWeek::Sunday, "2025-01-19 15:00", "2025-01-25 15:00"},  // on the border
        {"2025-01-19 02:00", -210, DayOfWeek::Sunday, "2025-01-19 03:30", "2025-01-19 03:30"},  // still Saturday there
        {"2025-01-19 10:00", 0, DayOfWeek::Monday, "2025-01-20 00:00", "2025-01-20 00:00"},
    };
    for (const auto& c : kCases) {
        SCOPED_TRACE(c.login);
        const TestPlayer player({}, {.createdDateTime = Utc(c.login), .createdServerUtcOffsetMin = c.offsetMin});
        const auto& resets = player.Get<SubPlayerData_PeriodicReset>();
        const auto now = [] { return JTimer::Instance()->Get_UTCNow(); };

        ServerTime(c.nextDay);
        EXPECT_FALSE(resets.IsPossibleDailyReset(now().AddSeconds(-1)));
        EXPECT_TRUE(resets.IsPossibleDailyReset(now()));
        EXPECT_EQ(resets.IsCalcNextDailyReset(), now().AddSeconds(c.offsetMin * 60));

        ServerTime(c.nextWeek);
        EXPECT_FALSE(resets.IsPossibleWeeklyReset(now().AddSeconds(-1), c.weekStart));
        EXPECT_TRUE(resets.IsPossibleWeeklyReset(now(), c.weekStart));
    }
}
