/*
 * Checks the arithmetic behind the summon reel and its chances without opening the window.
 */
#include "client/ui/framework/CompGUIWindowManager.h"
#include "client/ui/framework/Screen.h"
#include "client/ui/summon/CompGUIWindow_DragonSummon.h"
#include "tests/ScreenTest.h"

namespace {

using Window = CompGUIWindow_DragonSummon;

TEST(DragonSummonReel, SlowsDownEvenlyWithinItsTime) {
    EXPECT_EQ(Window::StepsToTarget(1, 0, 2), 1);
    EXPECT_EQ(Window::StepsToTarget(0, 2, 3), 2);
    // Eight waits rising evenly from 0.1 to 0.45 add up to 2.2. Scaled by 3 / 2.2 they fill the
    // time of 3 and run from 0.1364 to 0.6136.
    const std::vector<float> waits = Window::SlowdownWaits(8, 0.1f, 0.45f, 3);
    ASSERT_EQ(waits.size(), 8);
    EXPECT_NEAR(waits.front(), 0.1364f, 0.0001f);
    EXPECT_NEAR(waits.back(), 0.6136f, 0.0001f);
    EXPECT_NEAR(std::accumulate(waits.begin(), waits.end(), 0.f), 3, 0.0001f);
}

TEST(DragonSummonReel, SharesTheChancesAmongThoseThatAreLeft) {
    EXPECT_EQ(Window::Probs({100, 0, 300}), (std::vector{0.25, 0.0, 0.75}));
    // Without a positive weight there is no total to divide by, so the chances are zero.
    EXPECT_EQ(Window::Probs({0, -5, 0}), (std::vector{0.0, 0.0, 0.0}));
}

}  // namespace
