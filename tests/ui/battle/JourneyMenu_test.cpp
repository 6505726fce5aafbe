#include "client/battle/control/CompBattleController_Main.h"
#include "client/ui/battle/CompBattleUIMenu.h"
#include "tests/OnlineTest.h"

namespace {

/// The buttons around the main battle.
class JourneyMenu : public OnlineTest {
protected:
    JourneyMenu() {
        QuickStart();
        Do("load GameMain");
        AwaitStage();
    }
    void Picture(const std::string& name) { SavePicture("menu/" + name); }
};

TEST_F(JourneyMenu, OpensOverTheBattleAndClosesAgain) {
    Picture("closed");
    Do("click menuButton");
    Do("advance 0.6");
    EXPECT_TRUE(CompBattleUIMenu::OfMainMode()->IsMenuShow());
    Picture("open");
    Do("click menu/close");
    Do("advance 0.6");
    EXPECT_FALSE(IsShown("menu/clanButton"));
}

TEST_F(JourneyMenu, RaisesTheTeamsLevelsByHolding) {
    Order("give 10000 100000");
    LogInAgain();
    Do("click quickLevelUpBtn");
    Do("advance 0.5");
    Picture("level-up");
    Do("click levelUpDragonList[0]/levelUpBtn");
    Do("advance 0.5");
    EXPECT_EQ(Kept().dragons.Find("uncommon_000")->level, 2);
}

}  // namespace
