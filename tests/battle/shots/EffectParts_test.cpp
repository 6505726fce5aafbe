/*
 * Checks parts that are set up purely by template text, by watching what they do to their object
 * or camera. The bell test runs a whole chain: the clock pulls a trigger, the trigger starts a
 * clip, the clip's event goes to the sender, and the sender makes the object blink.
 */
#include "engine/Motion.h"
#include "engine/content/Content.h"
#include "engine/draw/Draw.h"
#include "engine/math/VectorMath.h"
#include "engine/view/Camera.h"
#include "tests/Game.h"

/// The small parts of models and effects that only templates name.
class EffectPartsTest : public GameTest {};

TEST_F(EffectPartsTest, SomethingBlinksWithinItsRange) {
    const auto blink = [this](const char* range) {
        const Ref<GameObject> thing = BuildObject(fmt::format("CompBlink\n  blinkOnUpdate = true\n  {}", range));
        Step();
        const Vector3 place = thing->Position();
        DestroyNow(thing);
        return place;
    };
    // Places are random, hence the repeats. The cube's numbers are whole edges, so edges of 2 to 4
    // put each side 1 to 2 from the centre.
    for (int i = 0; i < 20; ++i) {
        const Vector3 onCircle = blink("circleRange = 2 2"),
                      inBox = blink("rangeType = Cube\n  cubeRange = 2 2 2 4 4 4");
        EXPECT_NEAR(onCircle.Length(), 2, 1e-4);
        EXPECT_EQ(onCircle.y, 0);
        for (const float side : {inBox.x, inBox.y, inBox.z}) {
            EXPECT_GE(std::abs(side), 1);
            EXPECT_LE(std::abs(side), 2);
        }
    }
}

TEST_F(EffectPartsTest, ANarrowScreenSeesTheSameWidth) {
    Draw::Open(1280, 960);
    const auto view =
        BuildObject("view : CompCameraOrthoSizeSetter, Camera\n  targetCameraArray = .\n  defaultOrthoSize = 9");
    Step();
    // Half the width is kept: 9 * 16/9 = 16, and at 4:3 that needs 16 / (4/3) = 12.
    EXPECT_FLOAT_EQ(view->GetComponent<Camera>()->orthographicSize, 12);
}

TEST_F(EffectPartsTest, ATriggerByTheClockRingsAndTheEventsOfItsClipAreHandedOn) {
    Content::Put("clips/bell.txt", "clip ring 0.1\nevent 0.04 dong\nevent 0.06 crack\nwhen toll ring");
    const Ref<GameObject> tower = BuildObject(R"(
tower : Animator, CompAnimationEventSender, CompAnimatorTriggerByInterval, CompBlink
  clips = bell
  onEvent -> InvokeEvent
  itemArray.0.id = dong
  itemArray.0.onEvent -> Blink
  CompAnimatorTriggerByInterval.animator = .
  motionArray = 0.3 0.2 true toll)");
    Advance(0.3);
    std::vector<int> jumps;
    for (int step = 0; step < 25; ++step) {
        const Vector3 before = tower->Position();
        Step();
        if (tower->Position() != before) jumps.push_back(step);
    }
    // Rings 0.2 s apart fit three times into these 0.5 s. Nothing is listed for "crack", so it
    // adds no jump.
    EXPECT_EQ(jumps.size(), 3);
}
