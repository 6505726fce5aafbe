/*
 * Takes pictures of the boss display at rest, with its banner, and in the boss stage with both
 * bars set.
 */
#include "client/ui/battle/CompBattleUIBossInfo.h"

#include "client/game/kit/JPopBoss.h"
#include "engine/Widgets.h"
#include "tests/battle/field/FieldTest.h"

namespace {

using BossInfo = CompBattleUIBossInfo;

class BossInfoTest : public FieldTest {};

TEST_F(BossInfoTest, LooksAsItShall) {
    const auto info = Build<BossInfo>();
    Step();
    SavePicture("boss_normal");
    // The search takes in inactive objects, or a banner that is still hidden would not be found.
    info->Object().GetComponentInChildren<JPopBoss>(Search::AlsoInactive)->Show();
    Advance(0.8);
    SavePicture("boss_banner");
    Advance(3);
    info->ChangeState(BossInfo::GameState::Stage_Boss);
    info->UpdateHPBar(1, true);
    info->UpdateSlangerHPBar(0.4f, true);
    Advance(0.1);
    info->UpdateHPBar(0.6f, true);
    Advance(0.2);
    SavePicture("boss_fight");
}

}  // namespace
