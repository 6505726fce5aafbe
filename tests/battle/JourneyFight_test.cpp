#include "client/battle/control/CompBattleController_Main.h"
#include "tests/Journey.h"

namespace {

struct JourneyFight : Journey {
    JourneyFight() : Journey("fight") {}
};

TEST_F(JourneyFight, TheDeckFightsWaves) {
    EnterBattle();
    StepUntil([] { return CompBattleController_Main::Instance()->MonsterKillGauge() > 8; });
    Picture("waves");
}

}  // namespace
