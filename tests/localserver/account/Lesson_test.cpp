/*
 * Plays the tutorial's slot steps as commands and checks which table each spin lands on, then that
 * a finished step is paid a single time. One account carries its state through the test, so the
 * order of the spins matters.
 */
#include "client/net/commands/SlotCommands.h"
#include "client/net/commands/StageCommands.h"
#include "tests/localserver/PlayTest.h"

namespace {

TEST_F(PlayTest, EachStepOfTheTutorialPaysOnceAndStagesItsSpins) {
    Changes([](Account& account) { account.user.gameInfo.tutorialIdx = 100000; });
    EXPECT_EQ(Ask<RunSlot>({.tutorialIdx = 10002})->tableId, 10002);
    for (const int32_t result : {10001, 10001, 10003})  // he closes the game after the first, and begins the step anew
        EXPECT_EQ(Ask<RunSlot>({.tutorialIdx = result})->tableId, result);
    // Asking for 10003 a second time no longer stages it, so this spin shows the ordered 10004
    // instead.
    Order("next slot 10004");
    EXPECT_EQ(Ask<RunSlot>({.tutorialIdx = 10003})->tableId, 10004) << "the big win comes once";
    constexpr int32_t kToNest = 10030, kToTreasure = 10031;
    Order("give 20000 100");
    for (int spin = 0; spin < 100; ++spin)
        EXPECT_THAT(Ask<RunSlot>({.tutorialIdx = 10001})->tableId, testing::Not(testing::AnyOf(kToNest, kToTreasure)));
    Changes([](Account& account) { account.Did(Deed::CommonMerge); });
    EXPECT_TRUE(Ask<TutorialComplete>({.tutorialIdx = 100000, .tutorialStep = 8})->reward);
    EXPECT_FALSE(Ask<TutorialComplete>({.tutorialIdx = 100000, .tutorialStep = 8})->reward);
    // Step 4 lies behind the paid step 8, so it pays nothing either.
    EXPECT_FALSE(Ask<TutorialComplete>({.tutorialIdx = 100000, .tutorialStep = 4})->reward);
}

}  // namespace
