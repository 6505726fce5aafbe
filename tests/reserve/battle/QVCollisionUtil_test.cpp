/*
 * A table of shapes on the ground, each with whether they should touch, followed by distances from
 * a point to a line. Heights are mixed in to show that they do not matter to the collisions.
 */
#include "client/reserve/battle/QVCollisionUtil.h"

#include <gtest/gtest.h>

TEST(QVCollisionUtil, ShapesTouchAlongTheGround) {
    const Quaternion turned = Quaternion::Euler({0, 90, 0});
    const Vector3 high{0, 50, 0};
    struct Case {
        const char* what;
        bool touches, expected;
    };
    using Util = QVCollisionUtil;
    // Circles need a distance below the sum of their radii, so 2 against 1 + 1 is a miss. The
    // rectangle reaches 3 along x and 1 along z, and its corner is about 0.57 from the circle of
    // radius 0.5. The sector's edge lies at 45 degrees, about 0.49 from {1, 0, 1.7}: a radius of
    // 0.6 reaches it and 0.4 does not.
    const Case cases[] = {
        {"circles that overlap", Util::CircleCircleCollision({}, 1, high + Vector3{1.9f, 0, 0}, 1), true},
        {"circles that only meet", Util::CircleCircleCollision({}, 1, {2, 0, 0}, 1), false},
        {"a circle at a long side", Util::CircleRectangleCollision({0, 0, 1.5f}, 0.5f, {}, 6, 2, {}), true},
        {"a circle at a corner", Util::CircleRectangleCollision({3.4f, 0, 1.4f}, 0.5f, {}, 6, 2, {}), false},
        {"the same rectangle, turned", Util::CircleRectangleCollision({0, 0, 3.4f}, 0.5f, {}, 6, 2, turned), true},
        {"within a sector", Util::CircleSectorCollision({2, 0, 2}, 0.1f, {}, 5, 90.1f, {1, 9, 0}), true},
        {"at its edge", Util::CircleSectorCollision({1, 0, 1.7f}, 0.6f, {}, 5, 90, {1, 0, 0}), true},
        {"beside its edge", Util::CircleSectorCollision({1, 0, 1.7f}, 0.4f, {}, 5, 90, {1, 0, 0}), false},
        {"beyond its radius", Util::CircleSectorCollision({6.2f, 0, 0}, 1, {}, 5, 90, {1, 0, 0}), false},
    };
    for (const Case& one : cases) EXPECT_EQ(one.touches, one.expected) << one.what;
    EXPECT_EQ(Util::PointLineDistance({3, 4, 0}, {}, {}), 5);
    // The line ends at x = 2, so the distance is taken to that end: 1 across and 4 up. An endless
    // line would give 4.
    EXPECT_EQ(Util::PointLineDistance({3, 4, 0}, {}, {2, 0, 0}), std::sqrt(17.f));
}
