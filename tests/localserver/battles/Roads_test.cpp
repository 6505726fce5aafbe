/*
 * Checks the rewards of the star road and the tickets that speed up time. The tests set the road's
 * points directly in the stored account, collect the rewards, and then compare what the server has
 * kept.
 */
#include "client/net/commands/StageCommands.h"
#include "client/net/commands/StatusCommands.h"
#include "tests/localserver/PlayTest.h"

namespace {

using testing::IsEmpty;
using testing::SizeIs;

TEST_F(PlayTest, TheStarRoadPaysEachStepOnceAndHasteAddsUp) {
    Changes([](Account& account) { account.user.gameInfo.starRoadPoint = 3; });
    // Three points pay three steps; asking again with the same points pays nothing.
    EXPECT_THAT(Ask<GetStarRoadReward>()->rewards, SizeIs(3));
    EXPECT_THAT(Ask<GetStarRoadReward>()->rewards, IsEmpty());
    EXPECT_TRUE(Progress().IsOpenContent("AutoMerge"));
    Changes([](Account& account) { account.user.gameInfo.starRoadPoint = 30; });
    Ask<GetStarRoadReward>();
    EXPECT_THAT(Kept().mails,
                testing::Not(testing::Contains(testing::Field(&MailInfo::typeId, int32_t(MailType::Shop)))))
        << "the choice of a dragon is a gift here";

    Order("give 10010 5\ngive 10011 5");
    EXPECT_TRUE(Ask<UseTimeScaleTicket>({.count = 1, .itemId = 10010}));
    EXPECT_TRUE(Ask<UseTimeScaleTicket>({.count = 2, .itemId = 10010}));
    EXPECT_EQ(Ask<UseTimeScaleTicket>({.count = 1, .itemId = 10011})->GetResult(), eStatus::CannotUse);
    // Three tickets of 600 seconds make 1800, so the second use extends the first. The refused
    // ticket of the other kind adds nothing.
    EXPECT_EQ(Kept().user.gameInfo.speedUpFinishedTime, Kept().Now() + 1800 * 1000);
}

}  // namespace
