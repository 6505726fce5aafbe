/*
 * Checks when the review popup opens and what closes it, by answering it and moving the clock. A
 * plain answer closes it until 604800 has passed; a liking one closes it at once.
 */
#include "client/net/commands/AccountCommands.h"
#include "client/net/commands/StatusCommands.h"
#include "tests/localserver/ServerCommands.h"

namespace {

TEST_F(ServerCommands, ThePlayerIsAskedForAReviewOnlyFourTimesAndNotSoonAfterARefusal) {
    for (int asked = 0; asked < 4; ++asked) {
        EXPECT_TRUE(Progress().IsOpenEnableReviewPopup() && Ask<Review>());
        EXPECT_FALSE(Progress().IsOpenEnableReviewPopup());
        Order("advance 604800");
        EXPECT_TRUE(Ask<PacketEnum::AttendanceInfo>());
    }
    // The clock has moved on after the fourth answer too, yet this time the popup stays shut.
    EXPECT_FALSE(Progress().IsOpenEnableReviewPopup());
}

TEST_F(ServerCommands, WhoHasGoneToWriteAReviewIsAskedNoMore) {
    EXPECT_TRUE(Ask<Review>({.like = true}));
    EXPECT_FALSE(Progress().IsOpenEnableReviewPopup());
}

}  // namespace
