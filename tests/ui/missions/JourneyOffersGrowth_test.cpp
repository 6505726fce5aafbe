#include "tests/Journey.h"

namespace {

/// The keeper's progress, from the button in the menu.
struct JourneyOffersGrowth : Journey {
    JourneyOffersGrowth() : Journey("offers") {
        Order("stage 30");
        EnterBattle();
        Do("advance 1.5");
        AwaitStage();
    }
};

TEST_F(JourneyOffersGrowth, ReadsWhatTheNextLevelBrings) {
    Tap("menuButton");
    Do("advance 0.6");
    Tap("achievementGrowthInfo");
    Do("advance 1");
    Picture("growth");
    Tap("showAppliedStatButton");
    Do("advance 1");
    Picture("growth-bonuses");
    EXPECT_TRUE(IsShown("levelStatElementGroup/template[4]"));
}

}  // namespace
