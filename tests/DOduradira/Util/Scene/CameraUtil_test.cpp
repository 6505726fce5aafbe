/*
 * Checks where the rays through the four corners of a camera's picture meet the plane of the
 * ground.
 */
#include "client/DOduradira/Util/Scene/CameraUtil.h"

#include "engine/view/Camera.h"
#include "tests/engine/math/Near.h"
#include "tests/support/WorldTest.h"

using CameraUtilTest = WorldTest;

TEST_F(CameraUtilTest, FindsTheGroundThatIsSeen) {
    const auto camera = Make<Camera>();
    camera->fieldOfView = 90;
    camera->pictureSize = {200, 100};
    camera->Object().SetPosition({0, 10, 0});
    // This corner's ray runs along (2, 1, 1) from height 10, so it meets the ground only
    // backwards, at -10 times that. With a height factor of 0 the rays are level, and the camera's
    // own place is returned.
    EXPECT_THAT(CameraUtil::Get_CameraFrustum_ByPlane(camera, {})[2], IsAbout(-20, 0, -10)) << "it lies behind";
    EXPECT_THAT(CameraUtil::Get_CameraFrustum_ByPlane(camera, {}, 1, 0)[0], IsAbout(0, 10, 0)) << "it never meets it";

    camera->Object().SetRotation(Quaternion::AngleAxis(90, Vector3::kRight));
    // Looking straight down from 10, half the picture is 10 high and 10 * 2 * 1.5 = 30 wide; the
    // corners go round from the lower left.
    EXPECT_THAT(
        CameraUtil::Get_CameraFrustum_ByPlane(camera, {}, 1.5f, 1),
        testing::ElementsAre(IsAbout(-30, 0, -10), IsAbout(30, 0, -10), IsAbout(30, 0, 10), IsAbout(-30, 0, 10)));
}
