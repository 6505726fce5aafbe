/*
 * Drives buttons with a simulated finger and checks the scale, sound and figure clips that result.
 * A test lays its object out on a canvas, waits until it has settled, then sends touches and lets
 * time pass before reading the outcome. Reading too soon would catch a scale or clip still on its
 * way.
 */
#include "client/reserve/framework/QVButton.h"

#include "client/DOduradira/Services/JAudio.h"
#include "client/ui/framework/widgets/QVButtonAnimation.h"
#include "engine/canvas/Canvas.h"
#include "engine/input/Input.h"
#include "engine/motion/Animator.h"
#include "engine/sound/SoundSource.h"
#include "engine/templates/Templates.h"
#include "tests/ScreenTest.h"

namespace {

struct QVButtonTest : ScreenTest {
    // The lines need two leading spaces to become children of the canvas, and the first of those
    // is what comes back.
    Ref<GameObject> OnScreen(const std::string& lines) {
        const Ref<GameObject> object = BuildObject("screen : Canvas\n" + lines)->Child(0);
        Step(2);
        return object;
    }
    void Finger(TouchPhase phase, double seconds) {
        Input::Feed(Touch{0, phase, {640, 360}});
        Advance(seconds);
    }
};

TEST_F(QVButtonTest, ShrinksWhileItIsPressedAndIsNeverLeftSmall) {
    const Ref<GameObject> button = OnScreen("  ok : QVButton\n    size = 100 100\n    scale = 2 2 1");
    for (const bool isHiddenByClick : {false, true}) {
        // In the second pass the click hides the button, so its scale must return to the layout's
        // 2 even though the object is inactive by then.
        if (isHiddenByClick) button->GetComponent<Button>()->onClick.Add(button, [&] { button->SetActive(false); });
        Finger(TouchPhase::Began, 0.2);
        EXPECT_FLOAT_EQ(button->LocalScale().x, 1.9f);
        Finger(TouchPhase::Ended, 0.2);
        EXPECT_FLOAT_EQ(button->LocalScale().x, 2);
    }
}

TEST_F(QVButtonTest, PlaysOnlyItsOwnSound) {
    const Ref<QVButton> button = OnScreen("  ok : QVButton\n    size = 100 100")->GetComponent<QVButton>();
    // Counting the sources that play under JAudio, rather than looking for one sound, also reveals
    // a second sound added to the button's own.
    for (const auto& [index, sounds] : {std::pair{0, 0}, {3000, 1}}) {
        button->index = index;
        Tap("ok");
        const auto sources = JAudio::Instance()->Object().GetComponentsInChildren<SoundSource>();
        EXPECT_EQ(std::ranges::count_if(sources, [](auto& source) { return source->IsPlaying(); }), sounds);
    }
}

TEST_F(QVButtonTest, AFigurePlaysTheClipsOfItsState) {
    const Ref<GameObject> pet = OnScreen(R"(  pet : QVButtonAnimation
    size = 100 100
    buttonEventTypes.0.defaultAnim = idle
    buttonEventTypes.1.defaultAnim = move
    buttonEventTypes.1.onPressDownAnimation = hit
    buttonEventTypes.1.onPressUpAnimation = attack | move
    dragon : Figure
      figure = dragon-water-young)");
    const Ref<QVButtonAnimation> button = pet->GetComponent<QVButtonAnimation>();
    const Ref<Animator> figure = button->GetAnimator();
    EXPECT_EQ(figure->Clip(), "idle");

    button->SetType(1);
    const Playing walking = figure->Now();
    // Type 1 is already set, and 2 and -1 are not among the two states of the layout, so the
    // running clip must stay untouched.
    for (const int32_t sameOrMissing : {1, 2, -1}) button->SetType(sameOrMissing);
    EXPECT_TRUE(figure->Clip() == "move" && figure->Now() == walking);

    Finger(TouchPhase::Began, 2);
    EXPECT_EQ(figure->Clip(), "hit");
    Finger(TouchPhase::Ended, 0.1);
    EXPECT_EQ(figure->Clip(), "attack");
    // The release names two clips in turn: three seconds later attack has given way to move.
    Advance(3);
    EXPECT_EQ(figure->Clip(), "move");
}

}  // namespace
