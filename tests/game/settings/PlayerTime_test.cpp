/*
 * Checks both conversions between UTC and player time: DateTime::kMin without a player, and at
 * -210 minutes 02:00 becomes 22:30 the day before.
 */
#include "client/game/settings/PlayerTime.h"

#include "tests/Game.h"

TEST(PlayerTime, FollowsTheServerOnWhichThePlayerWasCreated) {
    const DateTime utc = Utc("2025-01-15 02:00:00"), local = Utc("2025-01-14 22:30:00");
    EXPECT_EQ(ToPlayerLocalTime(utc), DateTime::kMin);
    EXPECT_EQ(ToPlayerUtcTime(local), DateTime::kMin);

    const TestPlayer player({}, {.createdServerUtcOffsetMin = -210});
    EXPECT_EQ(ToPlayerLocalTime(utc), local);
    EXPECT_EQ(ToPlayerUtcTime(local), utc);
}
