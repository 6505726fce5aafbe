/*
 * Checks the holder of a single reserved action: what it accepts, when it runs it and when its
 * place is free again. The action only raises the global timesRun, which the test sets to 0 first.
 */
#include "client/game/main/ReservedNextUserActionInfo.h"

#include <gmock/gmock.h>

namespace {

int timesRun = 0;
void Count() { ++timesRun; }

TEST(ReservedNextUserAction, RunsOnceAndKeepsItsPlaceUntilItIsCleared) {
    using enum ReservedNextActionType;
    timesRun = 0;
    ReservedNextUserActionInfo reserved;
    EXPECT_FALSE(reserved.Set_ReservedNextAction(Null, Count));
    EXPECT_FALSE(reserved.Set_ReservedNextAction(ReStart, {}));
    EXPECT_TRUE(reserved.Set_ReservedNextAction(ReStart, Count));
    EXPECT_FALSE(reserved.Set_ReservedNextAction(GoRaid, Count));

    reserved.Block_Set(true);
    EXPECT_FALSE(reserved.Play_Action());
    reserved.Block_Set(false);
    EXPECT_TRUE(reserved.Play_Action());
    EXPECT_FALSE(reserved.Play_Action());
    // Having run does not free the place; that takes Clear_ReservedNextAction.
    EXPECT_FALSE(reserved.Set_ReservedNextAction(GoRaid, Count));
    EXPECT_EQ(timesRun, 1);

    reserved.Clear_ReservedNextAction();
    EXPECT_TRUE(reserved.Set_ReservedNextAction(GoRaid, Count));
}

}  // namespace
