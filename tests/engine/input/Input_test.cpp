/*
 * Feeds touches, window events and keys to Input, steps the world and compares what each frame
 * shows. Feed only queues; a Step moves on to the next frame's share of the queue. Moves of one
 * finger may be merged, but a beginning, an end or a cancellation is not lost, so a burst of
 * events can take several frames. Input's state is shared by the whole program, and the last test
 * checks that it is reset with the World.
 */
#include "engine/device/Application.h"
#include "tests/support/CanvasTest.h"

using enum TouchPhase;
using testing::ElementsAre;
using Kind = WindowEvent::Kind;

namespace {

class InputTest : public CanvasTest {
protected:
    /// The touches of each frame, until all that was fed has been seen.
    std::vector<std::vector<Touch>> Frames() {
        std::vector<std::vector<Touch>> frames;
        // Steps at least once if anything waits, and not at all otherwise.
        while (Input::IsWaiting()) {
            Step();
            frames.emplace_back(Input::Touches().begin(), Input::Touches().end());
        }
        return frames;
    }
};

}  // namespace

TEST_F(InputTest, EachPhaseOfAFastFingerIsSeenInSomeFrame) {
    // Five events make four frames: the two moves become one, at the later place {3, 3}.
    for (const Touch touch :
         {Touch{3, Began, {1, 1}}, {3, Moved, {2, 2}}, {3, Moved, {3, 3}}, {3, Ended, {3, 3}}, {3, Began, {9, 9}}}) {
        Input::Feed(touch);
    }
    EXPECT_THAT(Input::Touches(), testing::IsEmpty());

    EXPECT_THAT(Frames(), ElementsAre(ElementsAre(Touch{3, Began, {1, 1}}), ElementsAre(Touch{3, Moved, {3, 3}}),
                                      ElementsAre(Touch{3, Ended, {3, 3}}), ElementsAre(Touch{3, Began, {9, 9}})));
    Step();
    // Nothing was fed for this frame, but the finger is still down and so still listed.
    EXPECT_EQ(Input::Touches()[0].phase, Stationary);
}

TEST_F(InputTest, AFingerWhoseEndWasLostIsCanceled) {
    Input::Feed({0, Began, {1, 1}});
    // A second Began without an end between: the first touch is canceled at its last place, {1,
    // 1}, in a frame before the new one begins.
    Input::Feed({0, Began, {5, 5}});
    Input::Feed({0, Moved, {6, 6}});
    Input::Feed(WindowEvent{Kind::FocusLost});

    EXPECT_THAT(Frames(), ElementsAre(ElementsAre(Touch{0, Began, {1, 1}}), ElementsAre(Touch{0, Canceled, {1, 1}}),
                                      ElementsAre(Touch{0, Began, {5, 5}}), ElementsAre(Touch{0, Moved, {6, 6}}),
                                      ElementsAre(Touch{0, Canceled, {6, 6}})));
}

TEST_F(InputTest, WithoutMultiTouchASecondFingerIsNeverSeen) {
    Application::Settings().isMultiTouchEnabled = false;
    // Finger 1 comes down while 0 is held, so its later move is dropped as well. Finger 2 comes
    // after 0 has ended and counts as a first finger again.
    for (const Touch touch : {Touch{0, Began}, {1, Began}, {0, Ended}, {1, Moved, {4, 4}}, {2, Began}})
        Input::Feed(touch);

    EXPECT_THAT(Frames(),
                ElementsAre(ElementsAre(Touch{0, Began}), ElementsAre(Touch{0, Ended}), ElementsAre(Touch{2, Began})));
}

TEST_F(InputTest, TheMouseHoversAndIsAFingerWhileItsButtonIsDown) {
    Put<TouchArea>("area", {0, 0, 100, 100});
    Input::Feed(WindowEvent{.kind = Kind::PointerMove, .place{50, 20}});
    Step();
    EXPECT_THAT(Input::Touches(), testing::IsEmpty());
    EXPECT_TRUE(Input::IsPointerOverCanvas());

    Input::Feed(WindowEvent{.kind = Kind::PointerDown, .place{500, 20}});
    // Window places count y from the top and touches from the bottom: 720 - 20 = 700. At x = 500
    // it is outside the area, which ends at 100.
    EXPECT_THAT(Frames(), ElementsAre(ElementsAre(Touch{0, Began, {500, 700}})));
    EXPECT_FALSE(Input::IsPointerOverCanvas(0));
}

TEST_F(InputTest, TwoStrokesOfAKeyAreTwoFramesAndARepeatKeepsItHeld) {
    Input::Feed(Key::Back);
    Input::Feed(Key::Back);
    std::vector<bool> released;
    // Each stroke is released in a frame of its own; the third frame shows that none is left over.
    for (int frame = 0; frame < 3; ++frame) Step(), released.push_back(Input::WasReleased(Key::Back));
    EXPECT_THAT(released, ElementsAre(true, true, false));

    for (int repeat = 0; repeat < 2; ++repeat) {
        Input::Feed(WindowEvent{.kind = Kind::KeyDown, .key = Key::Control});
        Step();
        EXPECT_TRUE(Input::IsHeld(Key::Control));
    }
}

// Uses no fixture, because the World has to end inside the test.
TEST(InputState, EndsWithTheWorld) {
    {
        World world;
        Input::Feed({0, Began});
        world.Step(0.02);
        // Left waiting on purpose, along with the finger that is down and the canvas input that is
        // off, so that there is something to reset.
        Input::Feed(Key::Back);
        Input::SetCanvasInput(false);
    }
    EXPECT_TRUE(Input::Touches().empty() && !Input::IsWaiting() && Input::IsCanvasInputOn());
}
