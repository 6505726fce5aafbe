#include "client/DOduradira/Util/Scene/CameraUtil.h"

#include "client/DOduradira/Util/Scene/AnimationCurveUtil.h"
#include "client/DOduradira/Util/Scene/CollisionUtil.h"
#include "client/DOduradira/Util/Scene/TextureUtil.h"
#include "engine/draw/Draw.h"
#include "engine/view/Camera.h"
#include "tests/engine/math/Near.h"
#include "tests/support/WorldTest.h"

using CameraUtilTest = WorldTest;

TEST_F(CameraUtilTest, FindsTheGroundThatIsSeen) {
    const auto camera = Make<Camera>();
    camera->fieldOfView = 90;
    camera->pictureSize = {200, 100};
    camera->Object().SetPosition({0, 10, 0});
    EXPECT_THAT(CameraUtil::Get_CameraFrustum_ByPlane(camera, {})[2], IsAbout(-20, 0, -10)) << "it lies behind";
    EXPECT_THAT(CameraUtil::Get_CameraFrustum_ByPlane(camera, {}, 1, 0)[0], IsAbout(0, 10, 0)) << "it never meets it";

    camera->Object().SetRotation(Quaternion::AngleAxis(90, Vector3::kRight));
    EXPECT_THAT(
        CameraUtil::Get_CameraFrustum_ByPlane(camera, {}, 1.5f, 1),
        testing::ElementsAre(IsAbout(-30, 0, -10), IsAbout(30, 0, -10), IsAbout(30, 0, 10), IsAbout(-30, 0, 10)));
}

TEST(CollisionUtil, TellsInsideFromOutsideOfANotchedPolygon) {
    std::vector<Vector3> upright{{0, 0}, {4, 0}, {4, 4}, {2, 2}, {0, 4}}, flat;
    for (const Vector3 vertex : upright) flat.push_back({vertex.x, 9, vertex.y});
    const std::tuple<float, float, bool> cases[] = {{2, 1, true}, {2, 3, false},  {0.5, 3, true},
                                                    {1, 2, true}, {-1, 2, false}, {5, 1, false}};
    for (const auto& [x, y, isInside] : cases) {
        EXPECT_EQ(CollisionUtil::IsInside2DPolygon({x, y, 7}, upright), isInside) << x << ' ' << y;
        EXPECT_EQ(CollisionUtil::IsInside2DPolygonXZ({x, 7, y}, flat), isInside) << x << ' ' << y;
    }
    EXPECT_FALSE(CollisionUtil::IsInside2DPolygon({}, {}));
}

TEST(AnimationCurveUtil, WantsKeysAtBothEnds) {
    EXPECT_TRUE(AnimationCurveUtil::Check_NormalizedCurve(Curve::Linear(0, 3, 1, 4), 3, 4));
    EXPECT_FALSE(AnimationCurveUtil::Check_NormalizedCurve(Curve::Linear(0, 3, 1, 4), 3, 5));
    EXPECT_FALSE(AnimationCurveUtil::Check_NormalizedCurve(Curve::Linear(0, 3, 2, 4)));
    EXPECT_FALSE(AnimationCurveUtil::Check_NormalizedCurve({}, 0, 0));
}

TEST(TextureUtil, FillsAPicture) {
    EXPECT_EQ(Draw::Read(TextureUtil::Create_Texture(2, 3, Color::Hex(0xff8000))),
              (Pixels{2, 3, std::vector(6, Rgba::Hex(0xff8000))}));
    EXPECT_FALSE(TextureUtil::Create_Texture(-1, 3, {}));
}
