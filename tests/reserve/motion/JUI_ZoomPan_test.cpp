#include "client/reserve/motion/JUI_ZoomPan.h"

#include "engine/input/Input.h"
#include "tests/ScreenTest.h"
#include "tests/support/HeardLog.h"

namespace {

/// A map of 400 x 300 in a frame of 600 x 400.
struct ZoomPan : ScreenTest {
    const Ref<GameObject> frame = BuildObject(R"(page : Canvas
  layer = 25
  frame
    size = 600 400
    map : JUI_ZoomPan
      size = 400 300
)");
    const GameObject& map = *frame->FindBelow("map");
};

TEST_F(ZoomPan, FollowsAFingerAndGlidesOnWithinItsFrame) {
    Do("swipe 600 300 700 350");
    const Vector3 released = map.LocalPosition();
    EXPECT_NEAR(released.x, 100, 12);
    EXPECT_NEAR(released.y, 50, 8);

    const auto feel = [this](TouchPhase phase, float x) {
        Input::Feed(Touch{.phase = phase, .place = {x, 300}});
        Do("advance 0.016");
    };
    feel(TouchPhase::Began, 600);
    for (const float x : {610.f, 620.f, 630.f}) feel(TouchPhase::Moved, x);
    feel(TouchPhase::Ended, 630);
    const float thrown = map.LocalPosition().x;
    Do("advance 0.2");
    EXPECT_GT(map.LocalPosition().x, thrown + 10);
    Do("swipe 300 300 1200 300\nadvance 1");
    EXPECT_EQ(map.LocalPosition().x, 300);
}

TEST_F(ZoomPan, GrowsBetweenTwoFingersUpToItsLimit) {
    Do("swipe 600 360 540 360 680 360 740 360");
    EXPECT_NEAR(map.LocalScale().x, 2, 0.01);
    Do("swipe 400 360 600 360 880 360 680 360");
    EXPECT_NEAR(map.LocalScale().x, 1, 0.01);
}

/// The two that stay are much further from each other than the first two were.
TEST_F(ZoomPan, KeepsItsSizeWhenOneOfThreeFingersIsLifted) {
    const auto feel = [this](TouchPhase phase, int32_t from) {
        constexpr float kPlaces[] = {400, 450, 850};
        for (int32_t finger = from; finger < 3; ++finger)
            Input::Feed(Touch{.finger = finger, .phase = phase, .place = {kPlaces[finger], 360}});
        Do("advance 0.016");
    };
    feel(TouchPhase::Began, 0);
    feel(TouchPhase::Moved, 0);
    Input::Feed(Touch{.finger = 0, .phase = TouchPhase::Ended, .place = {400, 360}});
    for (int32_t frame = 0; frame < 3; ++frame) feel(TouchPhase::Moved, 1);
    EXPECT_NEAR(map.LocalScale().x, 1, 0.01);
}

/// A frame that grows would pull it along, and its limits count from the middle.
TEST_F(ZoomPan, StandsInTheMiddleWhereverItsTemplateTiesIt) {
    HeardLog log;
    const Ref<GameObject> wide = BuildObject(R"(page : Canvas
  layer = 25
  frame
    size = 600 400
    map : JUI_ZoomPan
      anchors = 0 0 1 1
      size = -200 -100
      scale = 3 3 1
)");
    const Ref<GameObject> tied = wide->FindBelow("map");
    EXPECT_FALSE(tied->GetComponent<JUI_ZoomPan>()->IsAnchorMinMaxNotValid());
    EXPECT_EQ(tied->Size(), Vector2(400, 300));
    EXPECT_EQ(tied->LocalPosition(), Vector3());
    EXPECT_THAT(log.Take(), testing::Contains(testing::HasSubstr("page/frame/map")));
}

}  // namespace
