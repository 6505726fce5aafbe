#include "client/DOduradira/Pop/JPop.h"
#include "client/battle/control/CompBattleController_Main.h"
#include "client/ui/battle/CompGUIDamageMeter.h"
#include "tests/Journey.h"

namespace {

struct JourneyNestMeter : Journey {
    JourneyNestMeter() : Journey("nest") { EnterBattle(); }
};

TEST_F(JourneyNestMeter, ComparesWhatTheDragonsDoToTheBoss) {
    Order("stage 15");
    LogInAgain();
    Do("load GameMain");
    AwaitStage();
    Do("advance 1");
    const auto battle = CompBattleController_Main::Instance();
    JPop::Instance()->ClosePopupAll();
    battle->Apply_AddMonsterGauge(CompBattleController_Main::kFullGauge);
    Do("advance 0.5\nclick challangeBossBtn");
    StepUntil([&] { return battle->isBossSpawn; });
    Do("advance 2\nclick dpsButton\nadvance 3");
    Picture("meter");
    std::map<int32_t, float> bars;
    for (const auto& line : battle->Object().GetComponentsInChildren<CompGUIDamageMeterInfo>()) bars[line->rank] = 1;
    EXPECT_GT(bars.size(), 2u) << "each has a rank of its own";
    Do("back\nadvance 0.2");
    EXPECT_FALSE(IsShown("itemList[0]"));
}

}  // namespace
