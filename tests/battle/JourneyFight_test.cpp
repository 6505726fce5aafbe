#include "client/battle/actors/CompActor.h"
#include "client/battle/control/CompBattleController_Main.h"
#include "tests/OnlineTest.h"

namespace {

class JourneyFight : public OnlineTest {
protected:
    JourneyFight() {
        QuickStart();
        Do("load GameMain");
    }

    static Ref<CompBattleController_Main> Battle() { return CompBattleController_Main::Instance(); }
    void Picture(const std::string& name) { SavePicture("fight/" + name); }
};

TEST_F(JourneyFight, TheDeckFightsWaves) {
    AwaitStage();
    StepUntil([] { return Battle()->MonsterKillGauge() > 8; });
    Picture("waves");
}

}  // namespace
