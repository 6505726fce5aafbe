/*
 * Shows that starting a hold raises the waiting overlay at once while its routine runs on, and
 * that ending the hold takes the overlay down.
 */
#include "client/reserve/util/GuildUtil.h"

#include "tests/DOduradira/Pop/PopTest.h"

using GuildUtilTest = PopTest;

TEST_F(GuildUtilTest, TheOverlayDoesNotWaitForABattleButTheHoldDoes) {
    const RoutineHandle holding = Pop().StartRoutine(GuildUtil::CR_StartHoldGame());
    world.Step(2);
    EXPECT_TRUE(Pop().IsPopWaitingShow());
    EXPECT_TRUE(holding);

    Pop().StartRoutine(GuildUtil::CR_EndHoldGame());
    world.Step(2);
    EXPECT_FALSE(Pop().IsPopWaitingShow());
}
