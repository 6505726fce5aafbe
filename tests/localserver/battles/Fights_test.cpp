/*
 * Checks fights that overlap with something else: the turn of the day, a sweep, or a second fight
 * in another world. Each test first sets the campaign to stage 60, then begins a fight, lets the
 * other event happen and reports the result. The answers show which open fights the server still
 * knows and whose tickets have paid.
 */
#include "client/DOduradira/SharedWithServer/Define/AssetId.h"
#include "client/DOduradira/SharedWithServer/Define/WorldId.h"
#include "client/net/commands/StageCommands.h"
#include "tests/localserver/PlayTest.h"

namespace {

TEST_F(PlayTest, AFightThatEndsOnTheNextDayTakesNoneOfItsTickets) {
    const std::string lair = WorldId::DailyBoss_Fire;
    Order("stage 60");
    const auto keys = [this] { return Kept().Count(AssetId::Asset_DailyBossTicket).ToInt64(); };
    // Begins a minute before the day turns and wins a minute after it.
    const auto win = [&](std::string_view day) {
        Order(fmt::format("clock {}T07:59:00Z", day));
        EXPECT_EQ(Begin(0, 0, lair), eStatus::Success);
        Order("advance 120");
        return Ask<FinishStage>({.mode = lair, .success = true})->GetResult();
    };
    const int64_t fresh = keys();
    EXPECT_EQ(win("2025-02-06"), eStatus::Success);
    EXPECT_EQ(keys(), fresh);
    Order("give 20001 3");
    EXPECT_EQ(win("2025-02-13"), eStatus::Success);
    // He held fresh + 3 tickets, so the new day added none and the fight's own cost shows: fresh +
    // 3 - 1.
    EXPECT_EQ(keys(), fresh + 2) << "no new ones have come";
}

TEST_F(PlayTest, ASweepGivesUpNoFightButOneForItsOwnTickets) {
    const std::string lair = WorldId::DailyBoss_Fire;
    Order("stage 60");
    EXPECT_EQ(Begin(0, 0, lair), eStatus::Success);
    EXPECT_TRUE(Ask<FinishStage>({.mode = lair, .success = true}));
    // The same sweep meets two open fights. The one in the campaign survives it, while the one in
    // the swept lair is gone, so its result finds nothing to finish.
    for (const auto& [world, stage, end] :
         {std::tuple(kCampaign, 59, eStatus::Success), std::tuple(lair, 0, eStatus::InvalidState)}) {
        EXPECT_EQ(Begin(stage, 0, world), eStatus::Success);
        EXPECT_TRUE(Ask<SkipDailyBoss>({.worldId = lair, .count = 1}));
        EXPECT_EQ(Ask<FinishStage>({.mode = world, .index = stage, .success = true})->GetResult(), end) << world;
    }
}

TEST_F(PlayTest, AStageThatIsWonBehindAWindowCountsAlsoWhereAnotherFightHasBegun) {
    const std::string lair = WorldId::DailyBoss_Fire;
    Order("stage 60");
    EXPECT_EQ(Begin(59), eStatus::Success);
    EXPECT_EQ(Begin(0, 0, lair), eStatus::Success);
    // The campaign fight was begun first and is still open after the lair's, so both can be won,
    // in either world's own time.
    EXPECT_TRUE(Win(59));
    EXPECT_TRUE(Ask<FinishStage>({.mode = lair, .success = true}));
}

}  // namespace
