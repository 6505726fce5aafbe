/*
 * Checks the button, gauge and slider helpers and the jumps. Their effects spread over frames, so
 * the tests step the world and read what was heard or shown in between, then check that the goal
 * is met exactly.
 */
#include "client/DOduradira/Util/Scene/QVExtension.h"

#include <algorithm>

#include "client/DOduradira/Util/Scene/TransformExtension.h"
#include "engine/Widgets.h"
#include "tests/engine/math/Near.h"
#include "tests/support/WorldTest.h"

using QVExtension = WorldTest;

TEST_F(QVExtension, TellsPressAndReleaseBesideTheClick) {
    const auto button = Make<Button>("button", Make<Canvas>()->Object());
    Expand(button->Object());
    std::string heard;
    button->onClick.Add(button, [&] { heard += "click "; });
    BindingButton(button, {button, [&] { heard += "down "; }}, {button, [&] { heard += "up "; }});
    // A second binding adds to the first, and the release may be left out.
    BindingButton(button, {button, [&] { heard += "again "; }}, nullptr);
    Step();
    const Vector2 place = Input::TouchablePartOf(button->Object()).Center();
    Input::Feed(Touch{0, TouchPhase::Began, place});
    Step();
    EXPECT_EQ(heard, "down again ");
    Input::Feed(Touch{0, TouchPhase::Ended, place});
    Step();
    EXPECT_EQ(heard, "down again up click ");
}

TEST_F(QVExtension, AGaugeThatLoopsFillsUpBeforeItStartsAgain) {
    for (const bool loops : {true, false}) {
        const auto gauge = Make<Gauge>();
        gauge->value = 0.8f;
        // Looping, the gauge goes from 0.8 up to 1 and then from the bottom to 0.2; otherwise it
        // falls straight to 0.2.
        SetValue(gauge, 0.2f, 0.1f, loops);
        std::vector<float> values;
        for (int frame = 0; frame < 15; ++frame, Step()) values.push_back(gauge->value);
        EXPECT_EQ(std::ranges::max(values) == 1, loops);
        EXPECT_EQ(std::ranges::min(values) < 0.1f, loops);
        EXPECT_EQ(values.back(), 0.2f);
    }
}

TEST_F(QVExtension, ALaterValueEndsTheWayToAnEarlierOne) {
    const auto slider = Make<Slider>();
    SetValue(slider, 1, 1, false);
    Advance(0.5);
    EXPECT_NEAR(slider->Value(), 0.5, 0.03);
    // If the first way went on, it would carry the slider on to 1.
    SetValue(slider, 0.1f, 0, false);
    Advance(1);
    EXPECT_EQ(slider->Value(), 0.1f);
}

TEST_F(QVExtension, JumpsPeakHalfwayAndLandAtTheirGoal) {
    const auto box = GameObject::Create("box"), bomb = GameObject::Create("bomb");
    box->SetLayout({.offset = {4, 20}});
    box->SetLocalPosition({6, 0, 0});
    bomb->SetPosition({-4, 7, 10});
    // The box starts from its offset plus its local position, x = 4 + 6 = 10, and the local
    // position ends at zero. A count of zero jumps still gives one.
    const Playing jump = DoAnchorJump(box, {110, 60}, 200, 0, 1);
    DOJump2D(bomb, {0, 0, 30}, 15, 2, 1);

    world.Step(1 - std::sqrt(0.5));  // half of the way, since the whole slows down
    // x is halfway from 10 to 110. The rise of 40 is slowed down a second time and has reached 1 -
    // 0.5 * 0.5 = 0.75 of itself, which is 30, on top of the peak of 200.
    EXPECT_THAT(WithZ(box->GetLayout().offset, 0), IsAbout(60, 20 + 200 + 30, 0));
    // Two jumps touch down at half of the way, so nothing of the 15 shows. z has done half and x
    // three quarters, while the height stays 7 whatever the goal says.
    EXPECT_THAT(bomb->Position(), IsAbout(-1, 7, 20));
    world.Step(5);
    EXPECT_FALSE(jump);
    EXPECT_EQ(box->GetLayout().offset, (Vector2{110, 60}));
    EXPECT_THAT(box->LocalPosition(), IsAbout(0, 0, 0));
    EXPECT_THAT(bomb->Position(), IsAbout(0, 7, 30));
}
