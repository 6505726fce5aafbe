#include "engine/math/VectorMath.h"

#include "engine/math/Ray.h"
#include "tests/engine/math/Near.h"

namespace {

constexpr Vector3 kZero, kRightAxis = Vector3::kRight, kUpAxis = Vector3::kUp, kForwardAxis = Vector3::kForward;

TEST(VectorMath, StepsLandExactly) {
    const Vector3 target{0.3f, 0.4f, 0};
    EXPECT_THAT(MoveTowards(kZero, target, 0.25f), IsAbout(0.15, 0.2, 0));
    EXPECT_EQ(MoveTowards(kRightAxis, target, 5), target);
    EXPECT_THAT(RotateTowards(kForwardAxis * 2, kRightAxis * 9, 30), IsAbout(1, 0, 1.732));
    EXPECT_THAT(RotateTowards(kForwardAxis * 2, kRightAxis * 9, 120), IsAbout(2, 0, 0));
}

TEST(VectorMath, ArcsGoOnBeyondTheirEnds) {
    EXPECT_THAT(SlerpUnclamped(kRightAxis, kUpAxis * 3, 0.5f), IsAbout(1.414, 1.414, 0));
    EXPECT_THAT(SlerpUnclamped(kRightAxis, kUpAxis * 3, 2), IsAbout(-5, 0, 0));
}

TEST(VectorMath, ZeroAndOppositeDirectionsHaveAnswers) {
    EXPECT_EQ(Normalized(kRightAxis * 1e-6f), kZero);
    EXPECT_EQ(Angle(kZero, -Vector3::kOne), 0);
    EXPECT_EQ(RotateTowards(kUpAxis, kZero, 10), kUpAxis);
    EXPECT_EQ(SlerpUnclamped(kZero, kUpAxis, 0.5f), kUpAxis / 2);
    for (const Vector3 from : {kRightAxis, kUpAxis, Vector3{1, 2, 3}}) {
        EXPECT_NEAR(Angle(from, RotateTowards(from, -from, 40)), 40, 1e-3);
    }
}

TEST(Ray, MeetsAPlaneUnlessItRunsAlongIt) {
    const Plane floor{.point = {7, 1, 7}};
    const Ray ray{{0, 5, 0}, {0, -2, 1}};
    EXPECT_THAT(ray.PointAt(ray.DistanceTo(floor).value()), IsAbout(0, 1, 2));
    EXPECT_EQ(Ray({0, 5, 0}, kUpAxis).DistanceTo(floor), -4);
    EXPECT_FALSE(Ray({0, 5, 0}, kRightAxis).DistanceTo(floor));
}

}  // namespace
