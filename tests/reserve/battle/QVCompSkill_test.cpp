/*
 * Skills are tested from the shape that decides what is touched up to the shots and hits that come
 * of it. Two small skills fill in what the base classes leave open: one is handed its targets and
 * notes its hits, the other names two places to shoot from. The fixture writes the fighters'
 * templates, each with one body and a collider of radius 0.5, and the distances in the tests
 * reckon with that radius.
 */
#include "client/reserve/battle/QVCompSkill.h"

#include "client/DOduradira/Services/JPool.h"
#include "client/battle/shots/CompBeHittable.h"
#include "client/battle/shots/CompShot.h"
#include "client/reserve/battle/QVSkillShape.h"
#include "engine/content/Content.h"
#include "tests/battle/shots/ShotTest.h"

namespace {

// Targets are set by the test from outside and can change between two events. What arrives in
// OnProcessSkillEffectEvent has already been narrowed to those within the effect's shape.
class QuakeSkill : public QVCompSkill_Area {
public:
    Targets targets;
    std::vector<size_t> hits;  // how many each event has hit

private:
    Targets GetTargetList() override { return targets; }
    void OnProcessSkillEffectEvent(const Targets& hit) override { hits.push_back(hit.size()); }

    FIELDS(QuakeSkill);
};
COMPONENT(QuakeSkill);

// The two places lie apart along x, and the rate of 50 is there to be found again on the shots.
class VolleySkill : public QVCompSkill_Shooter {
    std::vector<ShottingInfo> GetEffectPosAndRot() override { return {{{1, 0, 0}}, {{2, 0, 0}}}; }
    SkillAttackData GetAttackData() override { return {.normalDamageRate = 50}; }

    FIELDS(VolleySkill);
};
COMPONENT(VolleySkill);

class QVCompSkillTest : public ShotTest {
protected:
    QVCompSkillTest() {
        for (const char* name : {"ember", "slime"}) {
            const std::string prefab = std::string(name) + "_A_Prefab";
            Content::Put("templates/" + prefab + ".txt", prefab + R"( : CompActor, JPoolObject
  mainModel
  body : CompBeHittable
    middle : CompCollider
      radius = 0.5)");
        }
    }

    // The actor needs at least one body, which the templates above give it.
    static Ref<CompBeHittable> Body(const CompActor& actor) { return actor.BeHittables().front(); }
};

TEST_F(QVCompSkillTest, AShapeTouchesWhatLiesInIt) {
    struct Case {
        ShapeData shape;
        Vector3 place;
        bool isTouched;
    };
    // The box starts at the origin and runs 6 forward along z, so nothing behind it is touched.
    // The collider's radius adds to the reach: the circle of 3 touches a slime at 3.4 but not at
    // 3.6. At {2, 0, 2.5} the slime lies between the arms of the cross and misses both.
    const ShapeData box{.shape = eSkillShape::Rectangle, .width = 2, .range = 6},
        cross{.shape = eSkillShape::Cross, .width = 1, .radius = 3}, circle{.radius = 3},
        sector{.shape = eSkillShape::Radial, .range = 6, .degree = 90};
    const Ref<QVSkillShape> shape = Make<QVSkillShape>();
    const Ref<CompBeHittable> slime = Body(Wake("slime"));
    for (const Case& one :
         {Case{box, {0, 0, 5}, true}, Case{box, {0, 0, 7}, false}, Case{box, {0, 0, -1}, false},
          Case{cross, {2.5f, 0, 0}, true}, Case{cross, {0, 0, 2.5f}, true}, Case{cross, {2, 0, 2.5f}, false},
          Case{circle, {0, 0, -3.4f}, true}, Case{circle, {0, 0, 3.6f}, false}, Case{sector, {2, 0, 4}, true},
          Case{sector, {0, 0, -4}, false}}) {
        shape->shape = one.shape;
        slime->Actor().Object().SetPosition(one.place);
        EXPECT_EQ(shape->IsCollision(*slime), one.isTouched) << PrintValue(one.shape.shape) << " " << one.place.z;
    }
    // The last case has left the slime behind the sector, so the list has nothing to keep.
    EXPECT_TRUE(shape->GetCollisionList({slime}).empty());
}

TEST_F(QVCompSkillTest, AnAreaIsHitAtTheEventsOfItsEffectOrAtOnce) {
    Content::Put("clips/quake.txt", "clip burst 1\nevent 0.2 hit\nevent 0.6 hit");
    Content::Put("templates/Quake.txt",
                 "Quake : JPoolObject, QVAnimation, QVSkillShape, Animator\n  shape.radius = 4\n  clips = quake\n"
                 "  beginAnimetion = burst");
    const Ref<QuakeSkill> skill = BuildObject("QuakeSkill\n  effect = @Quake")->GetComponent<QuakeSkill>();
    CompActor& ember = Wake("ember", {10, 0, 0});
    skill->Init(ember);
    Step();
    EXPECT_EQ(skill->Object().Position(), Vector3(10, 0, 0));

    // The effect stands at x = 10 with a radius of 4: the slime at 12 is within it, the one at the
    // origin is not.
    skill->targets = {Body(Wake("slime", {12, 0, 0})), Body(Wake("slime"))};
    skill->OnSkillAction();
    // This passes the event at 0.2 but not the one at 0.6, which falls into the second advance.
    Advance(0.4);
    EXPECT_EQ(skill->hits, std::vector<size_t>{1});
    // The near slime is taken away between the events. The second one then hits 0, which shows
    // that targets are asked for anew at each event.
    skill->targets.erase(skill->targets.begin());
    Advance(0.4);
    EXPECT_EQ(skill->hits, (std::vector<size_t>{1, 0}));

    // Without an effect there are no events to wait for, so the hit is processed within
    // OnSkillAction, and it is reported even when nobody is there.
    const Ref<QuakeSkill> sudden = BuildObject("QuakeSkill\n  effect = none")->GetComponent<QuakeSkill>();
    sudden->OnSkillAction();
    EXPECT_EQ(sudden->hits, std::vector<size_t>{0});
}

TEST_F(QVCompSkillTest, AShooterLaunchesOneFromEachPlaceWithItsDragonsStrength) {
    const Ref<VolleySkill> skill =
        BuildObject("VolleySkill\n  compShotJPoolObject = @Ball")->GetComponent<VolleySkill>();
    CompActor& ember = Wake("ember");
    skill->Init(ember);
    skill->OnSkillAction();
    // Shots in flight are found under the pool's own object and not under the skill. Each carries
    // the rate of the skill along with the stats and the attribute of the fighter given to Init.
    const auto shots = JPool::Instance()->Object().GetComponentsInChildren<CompShot>();
    ASSERT_EQ(shots.size(), 2u);
    EXPECT_EQ(shots[1]->attackInfo.skillData.normalDamageRate, 50);
    EXPECT_EQ(shots[1]->attackInfo.damageInfo.stat, ember.GetPartyMember()->currentStat);
    EXPECT_EQ(shots[1]->attackInfo.damageInfo.attributeId, DamageAttributeType::Fire);
    JPool::Instance()->Despawn_All_ByTag("shot");
    EXPECT_FALSE(JPool::Instance()->Object().GetComponentInChildren<CompShot>());
}

}  // namespace
