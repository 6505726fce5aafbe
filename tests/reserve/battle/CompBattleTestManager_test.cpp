/*
 * A scene written as text gives the manager a camera, two spawn points and a list of fighters, and
 * the test then follows what the manager makes of them. It checks their number, stats and places,
 * then the switch against damage, dragging by touch, and a second start.
 */
#include "client/reserve/battle/CompBattleTestManager.h"

#include "client/battle/field/CompDraggable.h"
#include "engine/content/Content.h"
#include "engine/input/Input.h"
#include "engine/view/Camera.h"
#include "tests/battle/FightTest.h"

namespace {

TEST_F(FightTest, DevelopersTryOutFightsWithoutABattle) {
    // The id ember leads to the template ember_A_Prefab, so this must be in place before the
    // manager makes its fighters. CompDraggable is what the touches below rely on.
    Content::Put("templates/ember_A_Prefab.txt",
                 "ember_A_Prefab : CompActor, JPoolObject, CompDraggable\n  mainModel\n  body : CompBeHittable");
    // The camera looks straight down from a height of 20, so a point on the ground has a clear
    // place on the screen. Ember has no createCount and comes once; with two slimes that makes 3
    // fighters.
    const Ref<GameObject> scene = BuildObject(R"(
scene
  eye : Camera
    tag = MainCamera
    position = 0 20 0
    rotation = 90 0 0
  left
    position = 0 0 -5
  right
    position = 0 0 5
  manager : CompBattleTestManager
    ingameUICamera = eye
    goodAllySpawnPoint = left
    evilAllySpawnPoint = right
    allySpawnRange = 2 0
    tamer = none
    charCreateInfoList.0.charId = ember
    charCreateInfoList.0.stat.damagePerSec = 70
    charCreateInfoList.1.charId = slime
    charCreateInfoList.1.createCount = 2
    charCreateInfoList.1.allyType = Evil)");
    const Ref<CompBattleTestManager> manager = scene->GetComponentInChildren<CompBattleTestManager>();
    Step(2);
    ASSERT_EQ(CompActor::Enabled().size(), 3u);
    CompActor& ember = *CompActor::Enabled()[0];
    EXPECT_EQ(ember.GetPartyMember()->currentStat.Attack, 70);
    EXPECT_EQ(ember.GetPartyMember()->hp, 5000);
    EXPECT_TRUE(ember.IsPlayingWeapon());
    EXPECT_EQ(ember.Object().Position().z, -5);
    // The spawn range is a full width: 2 along x means at most 1 to either side of the point, and
    // 0 along z keeps the fighter at exactly -5.
    EXPECT_LE(std::abs(ember.Object().Position().x), 1);
    EXPECT_TRUE(CompActor::IsEnemyAlive(AllyFlagsType::Good, 0));

    manager->noDamage = true;
    Step();
    EXPECT_TRUE(ember.NoDamage());

    const Camera& eye = *Camera::Main();
    const Vector3 start = ember.Object().Position();
    const auto touch = [&](TouchPhase phase, Vector3 place) {
        Input::Feed(Touch{0, phase, eye.ToScreen(place).XY()});
        Step();
    };
    touch(TouchPhase::Began, start);
    touch(TouchPhase::Moved, start + Vector3{3, 0, 4});
    EXPECT_LT((ember.Object().Position() - start - Vector3{3, 0, 4}).Length(), 0.1f);
    touch(TouchPhase::Ended, start);

    // Playing again replaces the fighters; if the old ones stayed, there would be 6.
    manager->Play();
    Step();
    EXPECT_EQ(CompActor::Enabled().size(), 3u);
}

}  // namespace
