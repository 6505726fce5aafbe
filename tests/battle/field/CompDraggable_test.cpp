/*
 * Checks how a touch finds a draggable and how a draggable travels to its target. The search
 * weighs the distance to touch areas that contain the point, and breaks ties by the order of
 * enabling.
 */
#include "client/battle/field/CompDraggable.h"

#include "tests/support/WorldTest.h"

namespace {

class CompDraggableTest : public WorldTest {
protected:
    static Ref<CompDraggable> Put(float x, float radius = 1) {
        const auto draggable = Make<CompDraggable>();
        draggable->Object().SetPosition({x, 0, 0});
        draggable->touchAreaList[0].radius = radius;
        return draggable;
    }
    static Ref<CompDraggable> At(float x) {
        return CompDraggable::Find_ClosestCompDraggable_InRadius({x, 0, 0}, false);
    }
};

TEST_F(CompDraggableTest, TheNearestTouchAreaThatHoldsThePointWins) {
    const auto left = Put(0), right = Put(1.5f), far = Put(10, 0.5f);
    EXPECT_EQ(At(0.5f), left);
    EXPECT_EQ(At(1), right);
    // The point is 0.75 from both centres, 0 and 1.5.
    EXPECT_EQ(At(0.75f), left) << "the first enabled of two equal ones";
    EXPECT_EQ(At(10.5f), far) << "on the rim";
    EXPECT_FALSE(At(10.6f));
    far->touchAreaList.push_back({{0, 0, 0}, 2});
    EXPECT_EQ(At(10.6f), far);

    left->SetEnabled(false);
    EXPECT_EQ(At(0.5f), right);
    left->SetEnabled(true);
    EXPECT_EQ(At(0.75f), right) << "it is the last now";
}

TEST_F(CompDraggableTest, MovesAtItsSpeedFromWhereItIs) {
    const auto draggable = Put(0);
    const auto x = [&] { return draggable->Object().LocalPosition().x; };
    Step();
    draggable->Set_MoveTarget({8, 0, 0}, false);
    Advance(0.06);
    // The speed is 80 units a second: 0.06 seconds make 4.8, and one frame of 0.02 seconds takes
    // 1.6 off again.
    EXPECT_NEAR(x(), 4.8, 0.01);
    draggable->Set_MoveTarget({0, 0, 0}, false);
    Step();
    EXPECT_NEAR(x(), 3.2, 0.01);
    Advance(0.1);
    EXPECT_EQ(x(), 0);

    draggable->Set_MoveTarget({0, 0, 0}, false);
    Step();
    draggable->Set_MoveTarget({5, 0, 0}, true);
    // With true the target is reached in one frame, although 5 units are more than the usual 1.6.
    Step();
    EXPECT_EQ(x(), 5);
}

}  // namespace
