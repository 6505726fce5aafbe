/*
 * Opens the growth window from a running stage and unfolds the bonuses that are in effect.
 */
#include "client/ui/framework/CompGUIWindowManager.h"
#include "tests/Journey.h"

namespace {

/// The keeper's progress.
struct JourneyOffersGrowth : Journey {
    JourneyOffersGrowth() : Journey("offers") {
        Order("stage 30");
        EnterBattle();
        Do("advance 1.5");
        AwaitStage();
    }
};

TEST_F(JourneyOffersGrowth, ReadsWhatTheNextLevelBrings) {
    CompGUIWindowManager::Instance()->Change_Window(WindowId::AchievementGrowth);
    Do("advance 1");
    Picture("growth");
    Tap("showAppliedStatButton");
    Do("advance 1");
    Picture("growth-bonuses");
    // Template indexes start at zero, so at least five bonus lines must be there.
    EXPECT_TRUE(IsShown("levelStatElementGroup/template[4]"));
}

}  // namespace
