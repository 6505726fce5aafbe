#include "client/net/commands/ChallengeCommands.h"
#include "client/net/commands/ShopCommands.h"
#include "client/net/commands/SlotCommands.h"
#include "tests/localserver/GamesTest.h"

namespace {

TEST_F(GamesTest, EachPaidSwingCracksTheStatueOnce) {
    for (int64_t level = 1; level <= 3; ++level) {
        Order("next statue crack");
        EXPECT_EQ(Swing(level), eStatus::Success);
    }
    for (const char* receipt : {"first", "second"})
        EXPECT_TRUE(Ask<Iap>({.product_id = 1220, .market_pid = "embernest.none.1220", .bypass = receipt}));
    EXPECT_EQ(Swing(4, true), eStatus::Success);
    EXPECT_EQ(Swing(5, true), eStatus::Success);
    EXPECT_EQ(Swing(6, true), eStatus::NotExistReceipt);
}

TEST_F(GamesTest, TheStatuePaysWhatWasWonAndAcceptsNoUnpaidSwing) {
    Order("next statue crack");
    EXPECT_EQ(Swing(2), eStatus::InvalidState);
    EXPECT_EQ(Swing(1), eStatus::Success);
    EXPECT_EQ(Swing(2, true), eStatus::NotExistReceipt);
    EXPECT_EQ(Ask<DragonChallengeGetReward>({.lv = 2})->GetResult(), eStatus::NotYet);
    for (int i = 0; i < 9; ++i) {
        Order("next statue bounce");
        EXPECT_EQ(Swing(2), eStatus::Success);
    }
    EXPECT_EQ(Swing(2), eStatus::NotEnough);
    Order("advance 1200");
    EXPECT_EQ(Ask<DragonChallengeInfo>()->dragonChallenge->bullet, 1);

    Order("advance 86400");
    const auto next = Ask<DragonChallengeInfo>();
    EXPECT_EQ(std::pair(next->dragonChallenge->currStep, next->dragonChallenge->bullet), std::pair(0l, 10l));
    Ask<RunSlot>();
    EXPECT_EQ(Mails(MailType::StatueLevel), 1);
}

}  // namespace
