/*
 * Checks a tamer who strolls by himself, the mana in his gauge, and a CompAI that leads an actor
 * to its enemies. The walking tests move the clock with Advance and then compare places. The
 * stroll needs the field of FieldTest, the others a plain fight.
 */
#include "client/battle/actors/QVTamer.h"

#include "client/battle/actors/CompAI.h"
#include "tests/battle/FightTest.h"
#include "tests/battle/field/FieldTest.h"

class WalkTest : public FightTest {};

TEST_F(FieldTest, ATamerStrollsOnTheGroundUntilHeIsStopped) {
    const Ref<QVTamer> tamer = Make<QVTamer>();
    tamer->Init(AllyFlagsType::Evil);
    const FieldArea& area = CompBattleGameCamera_SkyAndGround::AllayDragonLimmitPosition();
    const Vector3 start = tamer->Object().Position();
    tamer->Play();
    float furthest = 0;
    for (int i = 0; i < 100; ++i) {
        Advance(0.2);
        const Vector3 place = tamer->Object().Position();
        // A place inside the area is its own nearest point, so a distance of 0 means that he has
        // not left it.
        EXPECT_NEAR((area.Nearest(place) - place).Length(), 0, 0.01);
        EXPECT_EQ(place.y, 0);
        furthest = std::max(furthest, (place - start).Length());
    }
    EXPECT_GT(furthest, 1);
    tamer->StopMove();
    const Vector3 end = tamer->Object().Position();
    Advance(5);
    EXPECT_EQ(tamer->Object().Position(), end);
}

TEST_F(WalkTest, ManaStaysWithinItsGauge) {
    const Ref<QVTamer> tamer = Make<QVTamer>();
    tamer->AddMP(150);
    EXPECT_EQ(tamer->Normalize(), 1);
    // Together 80 and 30 are more than the full gauge holds, and the rest stops at 0 instead of
    // falling below.
    tamer->UseMP(80);
    tamer->UseMP(30);
    EXPECT_EQ(tamer->Mp(), 0);
    tamer->AddAccelectorRecoveryMana(2);
    EXPECT_EQ(tamer->GetRecoveryManaPerTime(), 5);
}

TEST_F(WalkTest, AMindWalksToTheNearestEnemyAlongX) {
    CompActor& ember = Wake("ember");
    ember.Object().AddComponent<CompAI>()->speed = 2;
    // Along x this slime is nearer, 3 against 5, though its z of 9 makes it farther in space.
    // Brook is nearer still but no enemy.
    CompActor& near = Wake("slime", {-3, 0, 9});
    Wake("slime", {5, 0, 0});
    Wake("brook", {-1, 0, 0});
    Advance(1);
    // Speed 2 covers 2 units in a second, less up to 0.4 if the search comes 0.2 s late.
    EXPECT_NEAR(ember.Object().Position().x, -1.8, 0.2);  // it looks for somebody five times a second
    Advance(1);
    EXPECT_EQ(ember.Object().Position(), (Vector3{-3, 0, 0}));
    near.OnDamage(Hit(1000), false);
    // From -3 to 5 are 8 units, which take 4 s.
    Advance(5);
    EXPECT_EQ(ember.Object().Position(), (Vector3{5, 0, 0}));
}
