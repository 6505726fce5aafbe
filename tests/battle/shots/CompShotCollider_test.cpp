/*
 * Moves a ball past fighters and checks which of them its collider reports. Each step makes one
 * pass over the way covered since the step before, so MoveTo is both the movement and the test.
 * The constructor's listener keeps one entry in reports for each call and the details of the
 * latest in last; tests clear reports after bringing the ball to its start.
 */
#include "client/battle/shots/CompShotCollider.h"

#include "client/battle/shots/CompBeHittable.h"
#include "client/battle/shots/CompCollider.h"
#include "tests/battle/shots/ShotTest.h"

class CompShotColliderTest : public ShotTest {
protected:
    CompShotColliderTest() {
        collider.onCollision.Add(&collider, [this](std::span<const CollisionInfo> infos) {
            reports.emplace_back();
            for (const CollisionInfo& info : infos) reports.back().push_back(&info.hitCompBeHittable->Actor());
            // Copied because the span is only a view of the caller's data.
            last.assign(infos.begin(), infos.end());
        });
    }

    void MoveTo(Vector3 place) {
        collider.Object().SetPosition(place);
        Step();
    }

    // Built before the body of the constructor runs, which can therefore attach its listener to
    // it.
    CompShotCollider& collider = *BuildObject("ball : CompShotCollider, CompCollider\n  convertedRadius = 0.5")
                                      ->GetComponent<CompShotCollider>();
    std::vector<std::vector<CompActor*>> reports;
    std::vector<CollisionInfo> last;
};

TEST_F(CompShotColliderTest, TouchesWhatItHasPassedSinceTheFrameBefore) {
    struct Case {
        const char* what;
        Vector3 from, to;
        float radius;
        bool touches;
    };
    const Case cases[] = {
        {"close by the middle of a long step", {0.9f, 0, -4}, {0.9f, 0, 4}, 0.5f, true},
        {"further aside", {1.6f, 0, -4}, {1.6f, 0, 4}, 0.5f, false},
        {"high above the middle", {0, 3, -4}, {0, 3, 4}, 0.5f, false},
        {"high above the end, where heights don't count", {0, 3, -4}, {0, 3, 0}, 0.5f, true},
        {"before it", {0, 0, -9}, {0, 0, -2}, 0.5f, false},
        {"a step shorter than a big ball", {2.5f, 0, -1.3f}, {2.9f, 0, -0.9f}, 1.9f, false},
    };
    Wake("slime");
    for (const Case& one : cases) {
        collider.GetComponent<CompCollider>()->convertedRadius = one.radius;
        collider.SetEnabled(true);
        MoveTo(one.from);
        // Drops what was touched at the starting place, so that only the way from there to the end
        // counts.
        reports.clear();
        MoveTo(one.to);
        EXPECT_EQ(reports.size(), one.touches ? 1 : 0) << one.what;
        // Switched off so that the jump to the next start isn't taken for a movement through the
        // slime.
        collider.SetEnabled(false);
    }
}

TEST_F(CompShotColliderTest, ItsFirstPassLooksOnlyWhereItIs) {
    collider.SetEnabled(false);
    Wake("slime");
    // Moved from the slime's place while switched off. If the first pass looked back to where the
    // ball had been, it would touch the slime.
    collider.Object().SetPosition({0, 0, 20});
    collider.SetEnabled(true);
    Step();
    EXPECT_TRUE(reports.empty());
}

TEST_F(CompShotColliderTest, ReportsEachTargetOnceInTheOrderInWhichTheyCame) {
    // Gives the slime two colliders, both in the ball's way, and it must still be reported once.
    Change("slime_A_Prefab", "    second : CompCollider\n      convertedRadius = 3");
    CompActor &first = Wake("slime", {0, 0, 2}), &second = Wake("slime", {0, 0, 1});
    Wake("ember");
    MoveTo({0, 0, -3});
    reports.clear();
    MoveTo({0, 0, 4});
    EXPECT_EQ(reports.size(), 1);
    // The ball meets the second slime earlier, at 1 before 2, yet the first is named first: the
    // order is that in which they woke. Ember, in the way too, isn't reported.
    EXPECT_EQ(reports.back(), (std::vector{&first, &second}));
    EXPECT_EQ(last[0].hitCompCollider, first.BeHittables()[0]->Get_CompCollider_List()[0]);
    EXPECT_EQ(last[0].hitDirection, Vector3::kForward);
    // Measured from where the ball ends: 4 - 2 = 2, squared 4.
    EXPECT_EQ(last[0].sqrDistance, 4);

    // Whoever is no longer alive is left out, even though the actor is still there.
    first.SetAliveStatus(AliveStatus::Disappearing);
    MoveTo({0, 0, -4});
    EXPECT_EQ(reports.back(), std::vector{&second});
}

TEST_F(CompShotColliderTest, AHitMayTakeCollidersOutOfThePass) {
    Wake("slime");
    reports.clear();
    const auto other = BuildObject("ball : CompShotCollider, CompCollider")->GetComponent<CompShotCollider>();
    int heard = 0;
    other->onCollision.Add(&*other, [&] { ++heard; });
    // Destroys the other ball during the pass that would have reported its hit too. The pass must
    // go on without it and without calling its listener.
    collider.onCollision.Add(&collider, [&] { DestroyNow(other->Object()); });
    Step();
    EXPECT_EQ(reports.size(), 1);
    EXPECT_EQ(heard, 0);
}
