/*
 * Plays two boss modes through begin, finish and sweep, and checks when a ticket is spent and what
 * is paid. A fight is begun before its finish is reported, and a lair must be won once before it
 * can be swept. The ranked boss also places the player in a season, whose prize comes with a later
 * ranking request.
 */
#include "client/DOduradira/SharedWithServer/Define/AssetId.h"
#include "client/DOduradira/SharedWithServer/Define/WorldId.h"
#include "client/net/commands/DeckCommands.h"
#include "client/net/commands/FriendCommands.h"
#include "client/net/commands/RankingCommands.h"
#include "client/net/commands/StageCommands.h"
#include "tests/localserver/PlayTest.h"

namespace {

using testing::IsEmpty;
using testing::SizeIs;

TEST_F(PlayTest, ALairCostsAKeyOnlyOnceItIsWonAndIsThenSwept) {
    Order("stage 60");
    const std::string lair = WorldId::DailyBoss_Fire;
    const auto finish = [&](bool hasWon) { return Ask<FinishStage>({.mode = lair, .success = hasWon})->rewardAssets; };
    EXPECT_EQ(Ask<SkipDailyBoss>({.worldId = lair, .count = 1})->GetResult(), eStatus::NotYet);
    EXPECT_EQ(Begin(1, 0, lair), eStatus::NotMatchStageIdx);
    // This fight is lost and must leave the tickets whole: the win and the sweep of two below need
    // three between them.
    Begin(0, 0, lair);
    EXPECT_THAT(finish(false), IsEmpty());
    Begin(0, 0, lair);
    EXPECT_EQ(finish(true), (std::vector<ItemInfo>{{10016, 100}}));
    EXPECT_EQ(Ask<SkipDailyBoss>({.worldId = lair, .count = 2})->rewardAssets, (std::vector<ItemInfo>{{10016, 200}}));
    // A sweep without tickets names the lacking asset in its message, while Begin reports the same
    // lack by status.
    EXPECT_EQ(Ask<SkipDailyBoss>({.worldId = lair, .count = 1})->message, AssetId::Asset_DailyBossTicket);
    EXPECT_EQ(Begin(1, 0, lair), eStatus::NotEnoughAsset);
}

TEST_F(PlayTest, TheGiantRanksItsSlayersAndPaysThemWhenItsSeasonIsOver) {
    Order("stage 60");
    // The helper comes from the recommended list, and his uid must come back later in the deck
    // shown for this boss.
    const int64_t lender = Ask<HelperFriendList>()->recommandFriendList.at(0).uid;
    const auto fight = [&](int32_t phase, const char* score) {
        EXPECT_EQ(Begin(0, 0, WorldId::DealBoss), eStatus::Success);
        ReqDealBossFinishGame report;
        report.helperUids = {lender};
        report.mode = WorldId::DealBoss;
        report.phase = phase;
        // The score goes in as text because the second one has 23 digits, more than 64 bits can
        // hold.
        BigInt::Parse(score, report.score);
        return Ask<FinishStage>(report)->rewardAssets.at(0).cnt;
    };
    EXPECT_FALSE(Ask<RankingCurrentSeasonList>({.end = 99})->myRankingInfo);
    const auto place = [this] { return Ask<RankingCurrentSeasonList>()->myRankingInfo.value().rankIndex; };
    // The two are initialised from left to right, so the fight is over before the place is read.
    const int64_t firstPrize = fight(0, "500"), firstPlace = place();
    EXPECT_GT(fight(2, "99999999999999999999999"), firstPrize);
    // A smaller index is a better place, so the higher score must lower it, though not below 51.
    EXPECT_LT(place(), firstPlace);
    EXPECT_GT(place(), 50) << "whatever his client claims, stronger teams do more";
    EXPECT_THAT(Ask<RankingCurrentSeasonList>({.end = INT32_MAX})->rankingList, SizeIs(100));
    const auto team = Ask<GetNetDeck>({.targetUid = MyPlayerData().uid, .worldId = WorldId::DealBoss});
    EXPECT_EQ(team->helperDragons.at(0).uid, lender);
    EXPECT_TRUE(Ask<SkipDealBoss>({.count = 1}));
    // Two fights and one sweep have used up the tickets.
    EXPECT_EQ(Begin(0, 0, WorldId::DealBoss), eStatus::NotEnoughAsset);
    Order("advance 604800");
    // The first request after the season's end hands over the prize and shows no place, as he has
    // not fought in the new season. The same request again pays nothing.
    const auto next = Ask<RankingCurrentSeasonList>({.end = 99});
    ASSERT_THAT(next->rewardAssets, SizeIs(1));
    EXPECT_LT(next->rewardAssets.at(0).cnt, 1000) << "what the first place has";
    EXPECT_FALSE(next->myRankingInfo);
    EXPECT_THAT(Ask<RankingCurrentSeasonList>()->rewardAssets, IsEmpty());
}

}  // namespace
