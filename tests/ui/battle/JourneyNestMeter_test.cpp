/*
 * Fights a boss and checks the damage meter that dpsButton opens: its ranks, its shares, and its
 * place beside a warning and the menu. The boss can be challenged only after the gauge is filled,
 * and the meter is read after some seconds of fighting, when there is damage to compare.
 */
#include "client/DOduradira/Pop/JPop.h"
#include "client/battle/control/CompBattleController_Main.h"
#include "client/ui/battle/CompGUIDamageMeter.h"
#include "engine/widgets/Label.h"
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
    Do("expect itemList[0]/gradeStateGroup.picture = ui/frame_rare");
    battle->Invoke_ShowBattleMessage("The sky growls over Thunderhead!", 3);
    Do("advance 0.5");
    Picture("meter-below-warning");
    std::set<int32_t> ranks;
    float sum = 0;
    for (const auto& line : battle->Object().GetComponentsInChildren<CompGUIDamageMeterInfo>()) {
        ranks.insert(line->rank);
        sum += std::stof(line->Object().FindBelow("dealRatioText")->GetComponent<Label>()->text);
    }
    // Ranks count from 0. With four lines, a rank held by two of them would leave a gap in the
    // set.
    EXPECT_EQ(ranks, (std::set<int32_t>{0, 1, 2, 3}));
    // The shares are read back from the labels, so the tolerance allows for their rounding.
    EXPECT_NEAR(sum, 100, 0.3);
    OpenMenu();
    Picture("meter-below-menu");
    Do("back\nadvance 0.5\nback\nadvance 0.2");
    EXPECT_FALSE(IsShown("itemList[0]"));
}

}  // namespace
