/*
 * Feeds the statue popup two states and checks its reward list and what a tap on fireButton does
 * in each.
 */
#include "client/ui/statue/PopDragonChallenge.h"

#include "client/ui/framework/Screen.h"
#include "tests/ScreenTest.h"

namespace {

using PopDragonChallengeTest = ScreenTest;

TEST_F(PopDragonChallengeTest, ShowsTheRewardsOfReachedLevels) {
    const auto popup = ShowPopup<PopDragonChallenge>();
    // A reward's index plus one is its level: the 1 at index 1 becomes the row LV.2, and the 2 at
    // index 3 the row LV.4, already received. The zeros get no row.
    popup->SetData({.bullet = 0, .currProgress = 40, .currStep = 2, .maxStep = 10, .rewards = {0, 1, 0, 2}});
    Do("advance 0.6");
    SavePictures("events/statue");
    EXPECT_EQ(TextOf("rewardLvText[0]"), "LV.2");
    EXPECT_TRUE(IsShown("rewardItems[0]/activeGroup"));
    EXPECT_EQ(TextOf("rewardLvText[1]"), "LV.4");
    EXPECT_TRUE(IsShown("rewardItems[1]/receiveGroup"));

    Tap("fireButton");
    Do("advance 0.3");
    EXPECT_TRUE(JPop::Instance()->IsPopMessageRiseShow()) << "no shot is left, and none for sale at this level";

    // Shots are left, but the last step is reached, so the tap must send nothing.
    popup->SetData({.bullet = 3, .currStep = 10, .maxStep = 10, .rewards = std::vector<int64_t>(10, 2)});
    Do("advance 0.6");
    SavePictures("events/statue-end");
    Tap("fireButton");
    EXPECT_FALSE(JGameServer::Instance()->IsWait());
}

}  // namespace
