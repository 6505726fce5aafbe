/*
 * Drives a scrolling view with fed pointer and wheel input and checks where its content ends up.
 * The fixture puts a button 5400 high into a view 400 high, so positions run from 0 to 5000. Pull
 * leaves the finger down, Lift releases it, and Advance lets time pass for gliding and springing
 * back.
 */
#include "tests/support/CanvasTest.h"

namespace {

class ScrollViewTest : public CanvasTest {
protected:
    Ref<ScrollView> view = Put<ScrollView>("view", {0, 0, 300, 400});
    Ref<Button> row = Put<Button>("row", {0, 0, 300, 5400}, view->Object());
};

}  // namespace

TEST_F(ScrollViewTest, FollowsADragThatBeginsOnAButtonAndGlidesOn) {
    row->onClick.Add(row, [] { ADD_FAILURE() << "clicked"; });
    Pull({100, 350}, {120, 50}, 15);
    EXPECT_NEAR(view->Position().y, 300, 0.01);
    EXPECT_NEAR(Seen(row->Object()).y, -300, 0.01);
    EXPECT_EQ(view->Position().x, 0);
    EXPECT_FALSE(row->IsPressed());

    Lift({120, 30});
    Advance(3);
    // The finger covered 320 in all; the glide after it adds about 1000 / 2.2, or 455, so the view
    // rests near 775.
    EXPECT_NEAR(view->Position().y, 320 + 1000 / 2.2, 15);
    EXPECT_EQ(view->Velocity(), Vector2{});
}

TEST_F(ScrollViewTest, StandsStillAfterAFingerThatRestedOrCatchesIt) {
    Pull({100, 350}, {100, 50});
    Advance(0.4);
    Lift({100, 50});
    Advance(1);
    EXPECT_NEAR(view->Position().y, 300, 1);

    Pull({100, 350}, {100, 50});
    Lift({100, 50});
    Press({100, 50});
    const Vector2 caught = view->Position();
    Advance(1);
    EXPECT_EQ(view->Position(), caught);
}

TEST_F(ScrollViewTest, GivesWayBeyondItsEndsAndComesBack) {
    Pull({100, 50}, {100, 250});
    // 200 beyond the end moves the view by only 80, two fifths of the way.
    EXPECT_NEAR(view->Position().y, -80, 0.01);
    Lift({100, 250});
    Advance(0.7);
    EXPECT_EQ(view->Position().y, 0);

    view->SetPosition({0, 4600});
    Pull({100, 350}, {100, 50});
    Lift({100, 0});
    Advance(1.5);
    EXPECT_EQ(view->Position().y, 5000);

    row->Object().SetActive(false);
    Advance(1);
    EXPECT_EQ(view->Position().y, 0);
}

TEST_F(ScrollViewTest, CodeAndTheWheelMoveItWithinItsEnds) {
    std::vector<float> told;
    view->onMove.Add(view, [&] { told.push_back(view->Position().y); });
    view->SetNormalizedPosition({0, 0.25f});
    EXPECT_EQ(view->NormalizedPosition(), (Vector2{0, 0.25f}));
    view->SetPosition({50, 1e9f});
    view->Reveal(Put<Label>("goal", {0, 1000, 100, 50}, view->Object())->Object());
    Step();
    Input::Feed(WindowEvent{.kind = WindowEvent::Kind::Wheel, .place{100, 100}, .turned{0, 2}});
    Step(3);
    view->Reveal(Put<Label>("goal", {0, 2000, 100, 50}, view->Object())->Object());

    // 0.25 counts from the bottom: 0.75 * 5000 is 3750. The huge position stops at 5000. Reveal
    // moves just far enough: up to the goal's top at 1000, later down until its bottom fits, 2050
    // - 400 = 1650. Two wheel turns take 90 each off 1000.
    EXPECT_THAT(told, testing::ElementsAre(3750, 5000, 1000, 820, 1650));
}

TEST_F(ScrollViewTest, ADragAcrossAnInnerViewGoesToTheOuterOne) {
    const Ref<ScrollView> strip = Put<ScrollView>("strip", {0, 200, 300, 100}, view->Object());
    strip->isHorizontal = true, strip->isVertical = false;
    Put<Label>("wide", {0, 0, 900, 100}, strip->Object());

    Pull({250, 250}, {50, 240});
    Lift({50, 240});
    EXPECT_GE(strip->Position().x, 200);
    EXPECT_EQ(view->Position().y, 0);

    Pull({100, 250}, {100, 150});
    EXPECT_NEAR(view->Position().y, 100, 0.01);
    // The drag began on the strip, so it ends when the strip goes, though the outer view was
    // following it.
    strip->Object().SetActive(false);
    EXPECT_FALSE(view->IsDragged());
}
