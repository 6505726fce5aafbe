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

}  // namespace
