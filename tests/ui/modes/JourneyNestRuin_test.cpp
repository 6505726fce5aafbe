#include "client/DOduradira/SharedWithServer/Define/ContentId.h"
#include "client/DOduradira/SharedWithServer/Define/WorldId.h"
#include "client/DOduradira/Text.h"
#include "client/battle/actors/CompActor.h"
#include "client/battle/animation/QVCompController.h"
#include "client/battle/control/CompBattleController_Main.h"
#include "client/game/main/CompGameMain.h"
#include "tests/Journey.h"

namespace {

/// To the ancient ruins and back.
struct JourneyNestRuin : Journey {
    JourneyNestRuin() : Journey("nest") {}

    void OpenPopup() { OpenRoom("modeChangeButton"); }
    void Go(const std::string& world) {
        Do("click buttonModeChange\nadvance 0.5");
        Picture("move-confirm");
        Tap("confirmButton");
        StepUntil(
            [&] { return CompBattleController::Instance() && CompBattleController::Instance()->worldId == world; });
        AwaitStage();
        Do("advance 1");
    }
};

TEST_F(JourneyNestRuin, IsClosedUntilTheRoadOpensIt) {
    EnterBattle();
    OpenMenu();
    Do("expect modeChangeButton/lock/stars/price/countText.text = 35");
    Tap("modeChangeButton");
    Do("advance 0.6");
    Picture("move-closed");
    Do("click ancientRuins[1]/button\nadvance 0.2\nexpect message.text ~ 35");
    EXPECT_FALSE(IsShown("ancientRuins[1]/selectedObj"));
}

TEST_F(JourneyNestRuin, TheTeamThatFightsNowGoesToTheRuinAndBack) {
    OpenContent(ContentId::AncientDungeon);
    EnterBattle();
    OpenPopup();
    Picture("move");
    Do("click ancientRuins[1]/button\nadvance 0.2");
    Picture("move-to-ruin");
    Go(WorldId::AncientRuin_Water);
    Do("expect bossInfo/root/normal/coin.picture = icon/shard_tree");
    Picture("ruin");

    const CompActor& dragon =
        *CompBattleController::Instance()->GetCompActorList(AllyFlagsType::Good, CharacterType::Uncommon).front();
    DragOnto(dragon, dragon);
    Do("advance 0.3\nexpect rarityText.text = " + Text("Str_UncommonRarity_Rare"));
    Picture("ruin-selected");
    StepUntil([&] { return dragon.AnimationController()->IsPlayingState(QVCompController::attackAniHash); });
    Tap("goDetailButton");
    StepUntil([] { return !CompBattleController::Instance()->IsActiveUI(); });
    Do("advance 0.5\nback\nadvance 0.5");

    OpenPopup();
    Do("click campaignBtn\nadvance 0.2");
    Go(WorldId::Campaign);
    Picture("ruin-left");
}

}  // namespace
