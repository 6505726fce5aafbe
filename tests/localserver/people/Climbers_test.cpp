/*
 * Checks that the boards rank by progress, where a smaller index is a better place. One test lets
 * a player climb and compares his place before and after; the other has a second player overtake
 * him while he does nothing.
 */
#include "client/DOduradira/SharedWithServer/Define/WorldId.h"
#include "client/data/player/account/SubPlayerData_GameInfo.h"
#include "client/net/commands/AccountCommands.h"
#include "client/net/commands/RankingCommands.h"
#include "tests/localserver/PeopleTest.h"

namespace {

using testing::SizeIs;

TEST_F(PeopleTest, WhoHasClimbedFurtherStandsHigherAmongAllAndAmongFriends) {
    for (const char* world : {WorldId::TotalStage, WorldId::Campaign}) {
        const auto rank = [&] {
            return Ask<RankingCurrentSeasonList>({.mode = world})->myRankingInfo.value().rankIndex;
        };
        Order("stage 10");
        const int64_t before = rank();
        Order("stage 60");
        EXPECT_LT(rank(), before) << world;
    }
    EXPECT_THAT(Ask<RankingFriendList>({.mode = WorldId::TotalStage, .end = 99})->rankingList, SizeIs(1));
}

TEST_F(PeopleTest, WhoIsOvertakenReadsHisPlaceOnTheBoardWithTheNextAnswer) {
    // The first uid is read before Become switches the player; LogInAgain then returns to him.
    const int64_t first = MyPlayerData().uid, second = Become(1002);
    LogInAgain();
    Order("stage 20");
    const auto rank = [this] {
        const auto board = Ask<RankingCurrentSeasonList>({.mode = WorldId::TotalStage});
        const int64_t told = MyPlayerData().Get<SubPlayerData_GameInfo>().GetRanking();
        // The place on the board and the one kept in his own data must agree at each reading.
        EXPECT_EQ(board->myRankingInfo.value().rankIndex, told);
        return told;
    };
    const int64_t before = rank();
    server->GetRealm().Change(second, [](Account& account) { account.user.gameInfo.ancientRuinPoint = 1; });
    // One player has passed him, so his index grows by exactly one.
    EXPECT_EQ(rank(), before + 1);
    EXPECT_EQ(Ask<ProfileInfo>({.targetUid = first})->profileInfo->ranking, before + 1);
    EXPECT_LE(Ask<ProfileInfo>({.targetUid = second})->profileInfo->ranking, before);
}

}  // namespace
