/*
 * Fires a gun at fighters and checks the whole life of a shot: its flight, whom it hits, what it
 * leaves behind and how it follows a target. Throw renews the pools, changes the Ball template and
 * fires, after which the tests let time pass and look at the health of the targets and at the
 * shots still flying. The last test counts allocations while many shots are in the air.
 */
#include "client/battle/shots/CompShot.h"

#include "client/DOduradira/Services/JPool.h"
#include "client/battle/shots/CompBeHittable.h"
#include "client/battle/shots/CompShotSatellite.h"
#include "engine/content/Content.h"
#include "tests/battle/shots/ShotTest.h"
#include "tests/support/Allocations.h"

class CompShotTest : public ShotTest {
protected:
    /// One ball from the origin, which this shot of the template adds lines to.
    void Throw(std::string_view lines = {}) {
        // The pools go first, since a ball kept from an earlier throw would lack the lines added
        // now.
        JPool::Instance()->Delete_Pool("Gun");
        JPool::Instance()->Delete_Pool("Ball");
        if (!lines.empty()) Change("Ball", lines);
        Arm().Play();
        Step();
    }

    static double Hp(const ActorRef& actor) { return actor->GetPartyMember()->hp; }
};

TEST_F(CompShotTest, FliesStraightAndHurtsTheNearestOnce) {
    // Both stand in reach of the ball, but the second is a little farther away, about 5.22 against
    // 5, and must stay unhurt.
    const ActorRef near = Wake("slime", {0, 0, 5}), beside = Wake("slime", {0.5f, 0, 5.2f});
    Throw();
    Advance(0.1);
    EXPECT_NEAR(PlaceOf(*Balls().at(0)).z, 1, 0.001);
    Advance(0.5);
    EXPECT_LT(Hp(near), 1000);
    EXPECT_EQ(Hp(beside), 1000);
    EXPECT_TRUE(Balls().empty());
}

TEST_F(CompShotTest, APiercingOneHitsSoManyInTheirOrder) {
    const ActorRef targets[] = {Wake("slime", {0, 0, 3}), Wake("slime", {0, 0, 4}), Wake("slime", {0, 0, 5})};
    Throw("  usePenetrateHit = true");
    Advance(1);
    EXPECT_LT(Hp(targets[0]), 1000);
    EXPECT_LT(Hp(targets[1]), 1000);
    // Piercing has its limit: two are hurt on the way and the third is not.
    EXPECT_EQ(Hp(targets[2]), 1000);
}

TEST_F(CompShotTest, ReachesItsTargetInEachKindOfFlight) {
    struct Case {
        const char* lines;
        bool hits;
    };
    // The target stands 4 to the side, so a ball that flies straight on misses it; homing without
    // any angular speed shows that. The last case would aim well, but its collisions start after 2
    // seconds and the test looks after 1.5.
    const Case cases[] = {
        {"  homingType = NormalHoming\n  homingAngularSpeed = 9", true},
        {"  homingType = NormalHoming\n  homingAngularSpeed = 0", false},
        {"  homingAngularSpeed = 1\n  useAbsoluteHoming = true\n  absoluteHomingDistance = 6", true},
        {"  homingType = InterpolationHoming\n  usePositionYOffset = true", true},
        {"  homingType = None\n  firstAiming = true", true},
        {"  firstAiming = false\n  immediateMove = true", true},
        {"  immediateMove = true\n  homingType = InterpolationHoming", true},
        {"  immediateMove = false\n  delayEnableCollision = 2", false},
    };
    for (const Case& one : cases) {
        const ActorRef target = Wake("slime", {4, 0, 5});
        Step();
        Throw(one.lines);
        Advance(1.5);
        EXPECT_EQ(Hp(target) < 1000, one.hits) << one.lines;
        CompShot::DespawnAll_ShotTag();
        // Walks over a copy, as Despawn takes actors out of the list of enabled ones.
        for (CompActor* actor : std::vector(CompActor::Enabled().begin(), CompActor::Enabled().end())) actor->Despawn();
    }
}

TEST_F(CompShotTest, LeavesAWeaponSlotBehindInEachKindOfEnd) {
    Content::Put("templates/Rest.txt", "Rest : CompWeaponSlot, JPoolObject\n  weaponSlot_List = @Splinters");
    Content::Put("templates/Splinter.txt", "Splinter : CompShot, JPoolObject\n  speed = 3");
    // Fires two splinters, the second turned by 90 degrees. They are what the test counts to see
    // that the slot was left behind.
    Content::Put("templates/Splinters.txt", R"(
Splinters : CompWeapon, JPoolObject
  compShotPrefab = @Splinter
  isLooping = false
  shootInfo_List = 0 0 0 0 | 0 90 0 0)");
    // Each case switches off the end used by the one before, because Throw keeps adding lines to
    // the same template.
    const char* cases[] = {
        "  deathByHit_WeaponSlotJPoolObject = @Rest",
        "  deathByHit_WeaponSlotJPoolObject = none\n  deathByDistance = true 3 none @Rest 1",
        R"(
  deathByDistance = false
  JPoolObject.hasLifeTime = true
  JPoolObject.lifeTime = 0.3
  deathByLifeTime_WeaponSlotJPoolObject = @Rest)",
        "  JPoolObject.hasLifeTime = false\n  usePenetrateHit = true\n  penetrateHit_WeaponSlotJPoolObject = @Rest"};
    for (const char* lines : cases) {
        // Far enough for the ends by distance 3 and by a life of 0.3 seconds to come before the
        // ball reaches the slime.
        Wake("slime", {0, 0, 5.5f});
        Throw(lines);
        Advance(1);
        EXPECT_GE(Balls().size(), 2) << lines;  // a piercing one flies on
        CompShot::DespawnAll_ShotTag();
        EXPECT_TRUE(Balls().empty());
        for (CompActor* actor : std::vector(CompActor::Enabled().begin(), CompActor::Enabled().end())) actor->Despawn();
    }
}

TEST_F(CompShotTest, AHomingOneLooksForAnotherTargetWhenItsOwnIsLost) {
    const ActorRef first = Wake("slime", {0, 0, 8}), second = Wake("slime", {0, 0, 12});
    Step();
    Throw("  homingType = NormalHoming\n  retargetingOnLostTarget = true");
    CompShot& ball = *Balls().at(0);
    EXPECT_EQ(ball.jTargetTransformAgent->Position().z, 8);
    first->Despawn();
    Step(2);
    // Must have moved on to the second slime by itself; no new shot is fired.
    ASSERT_TRUE(ball.jTargetTransformAgent);
    EXPECT_EQ(ball.jTargetTransformAgent->Position().z, 12);
    second->Despawn();
    Step(2);
    // With nobody left the reference has to be empty, not pointing at an actor that is gone.
    EXPECT_FALSE(ball.jTargetTransformAgent);
}

TEST_F(CompShotTest, SatellitesStickToWhatTheyFollow) {
    // Piercing keeps the ball flying after its hit, so the satellites can still be looked at when
    // the target has been struck.
    Change("Ball", R"(
  homingType = NormalHoming
  usePenetrateHit = true
  atTarget : CompShotSatellite
    followWhom = TargetEnemy
  atHit : CompShotSatellite
    followWhom = BulletAndHitEnemy
  atShooter : CompShotSatellite
    followWhom = MyActor)");
    const ActorRef target = Wake("slime", {0, 0, 5});
    Step();
    Throw();
    CompShot& ball = *Balls().at(0);
    const auto placeOf = [&](const char* name) { return ball.Object().Find(name)->Position(); };
    Advance(0.2);
    EXPECT_EQ(placeOf("atTarget").z, 5);
    // Nothing has been hit yet, so this one still rides on the ball. Later it changes over to the
    // struck slime and goes with it to x = 2.
    EXPECT_EQ(placeOf("atHit"), PlaceOf(ball));
    ball.attackInfo.compActor->Object().SetPosition({-3, 0, 0});
    Advance(0.3);
    target->Object().SetPosition({2, 0, 5});
    Step(2);
    EXPECT_EQ(placeOf("atShooter").x, -3);
    EXPECT_EQ(placeOf("atHit").x, 2);
    EXPECT_EQ(placeOf("atTarget"), PlaceOf(ball));  // nobody is left for it
}

TEST_F(CompShotTest, ManyThatFlyAndHitAskForNoMemory) {
    Change("Gun",
           "  isLooping = true\n  attackInterval = 0.05\n  shootInfo_List = 0 0 0 0 | 0 15 0 0.02 | 0 -15 0 0.04");
    Change("Ball", R"(
  homingType = NormalHoming
  homingAngularSpeed = 9
  retargetingOnLostTarget = true
  usePenetrateHit = true
  deathByHit_EffectJPoolObject = @Spark
  JPoolObject.hasLifeTime = true
  JPoolObject.lifeTime = 1)");
    Change("Spark", "  hasLifeTime = true\n  lifeTime = 0.3");
    for (const float x : {-3.f, 0.f, 3.f}) {
        const ActorRef king = Wake("king", {x, 0, 6});
        // Enough health to stand through the whole test, so the shots don't run out of targets.
        king->GetPartyMember()->hp = 1e9;
        Arm("ember").Play();
    }
    // Fills the pools first. Shots live for one second, so after five their number has settled and
    // no new ones should have to be made.
    Advance(5);
    // Shows that the count is taken under load. Three guns with three shots every 0.05 seconds
    // fire 180 a second, so more than 100 can be in the air at once.
    EXPECT_GT(Balls().size(), 100);
    EXPECT_EQ(CountAllocations([&] { Advance(1); }), 0);
}
