#include "engine/math/QuaternionMath.h"
#include "tests/engine/math/Near.h"

namespace {

constexpr Vector3 kRight = Vector3::kRight, kUp = Vector3::kUp, kForward = Vector3::kForward;

Quaternion Yaw(float degrees) { return Quaternion::AngleAxis(degrees, kUp); }

TEST(Quaternion, EulerAnglesTurnAboutZThenXThenYAndReadBack) {
    EXPECT_THAT(Yaw(90) * kForward, IsAbout(1, 0, 0));
    EXPECT_THAT(Quaternion::Euler({90, 90, 90}) * kRight, IsAbout(1, 0, 0));
    EXPECT_THAT(Quaternion::Euler({-20, 400, -90}).EulerAngles(), IsAbout(340, 40, 270));
    EXPECT_THAT(Quaternion::Euler({90, 50, 20}).EulerAngles(), IsAbout(90, 30, 0));
}

TEST(Quaternion, LookRotationAimsAndKeepsUpright) {
    for (const Vector3 angles :
         {Vector3{30, 200, 0}, Vector3{-80, 10, 135}, Vector3{90, 0, 40}, Vector3{0, 180, 180}}) {
        const Quaternion wanted = Quaternion::Euler(angles);
        const Vector3 ahead = wanted * kForward;
        EXPECT_LT(Angle(LookRotation(ahead * 1e-6f, wanted * kUp + ahead), wanted), 0.01f) << angles.x;
    }
    EXPECT_THAT(LookRotation(kUp) * kForward, IsAbout(0, 1, 0));
    EXPECT_EQ(LookRotation({}), Quaternion());
}

TEST(Quaternion, BlendsTakeTheShorterWay) {
    EXPECT_THAT(Slerp(Yaw(40), Yaw(280), 0.25f).EulerAngles(), IsAbout(0, 10, 0));
    EXPECT_THAT(Slerp(Yaw(40), Yaw(280), 3).EulerAngles(), IsAbout(0, 280, 0));
    EXPECT_THAT(Nlerp(Yaw(40), Yaw(280), 0.5f).EulerAngles(), IsAbout(0, 340, 0));
    EXPECT_THAT(RotateTowards(Yaw(40), Yaw(280), 15).EulerAngles(), IsAbout(0, 25, 0));
    EXPECT_EQ(RotateTowards(Yaw(40), Yaw(280), 121), Yaw(280));
    EXPECT_TRUE(IsNear(Slerp(Yaw(40), Yaw(400), 0.5f), Yaw(40)));
}

}  // namespace
