/*
 * Sends a star on its flight while its screen is shown or already hidden, hides the screen, and
 * checks that no flight is still running when the screen returns, yet that a later one can start.
 */
#include "client/ui/labels/CompInGameGUIFollowParticleImg.h"

#include "tests/ScreenTest.h"

namespace {

using StarFlightTest = ScreenTest;

/// As a full screen hides the field, where bosses go on falling.
TEST_F(StarFlightTest, LeavesNoStarBehindWhenItsScreenIsHidden) {
    const Ref<CompInGameGUIStarRoad> star = Build<CompInGameGUIStarRoad>();
    const Ref<GameObject> screen = star->Object().Parent();
    star->target = screen;
    for (const bool isHiddenBefore : {false, true}) {
        screen->SetActive(!isHiddenBefore);
        star->Go({100, 0});
        Step(2);
        EXPECT_EQ(star->IsRunning(), !isHiddenBefore);
        screen->SetActive(false);
        Step(2);
        screen->SetActive(true);
        Step(2);
        EXPECT_FALSE(star->IsRunning()) << isHiddenBefore;
    }
    star->Go({100, 0});
    EXPECT_TRUE(star->IsRunning());
}

}  // namespace
