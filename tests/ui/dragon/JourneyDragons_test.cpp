#include "client/battle/control/CompBattleController_Main.h"
#include "tests/OnlineTest.h"

namespace {

/// The way from the battle to the dragons, and what the player does there.
class JourneyDragons : public OnlineTest {
protected:
    JourneyDragons() {
        QuickStart();
        Order("stage 30\ngive 10000 10000000");
        LogInAgain();
        Do("load GameMain");
        AwaitStage();
    }

    void OpenDragon() {
        Do("click dragonButton");
        Do("advance 0.6");
        Do("click itemPrototype[0]");
        Do("advance 1");
    }
    int32_t Level() const { return Kept().dragons.Find("uncommon_000")->level; }
};

TEST_F(JourneyDragons, RaisesTheLevelsOfADragonByHolding) {
    OpenDragon();
    SavePicture("dragons/journey-info");
    const int32_t before = Level();
    Do("hold levelUpBtn 2");
    Do("advance 0.5");
    EXPECT_GT(Level(), before + 3);
    Do("click levelUpMultypleBtn");
    Do("advance 0.5");
    SavePicture("dragons/journey-levels");
    Do("click levelUpBtn");
    Do("advance 0.5");
    SavePicture("dragons/journey-highest");
    EXPECT_TRUE(IsShown("maxLevelRoot"));
}

}  // namespace
