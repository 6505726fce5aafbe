/*
 * Checks that faders hide and reveal the scene, and that overlapping fades end in a clear state.
 * The scene is one flat green, so counting green pixels tells how much of it is uncovered, while
 * time is moved on by hand.
 */
#include "client/game/kit/JPopFaderMgr.h"

#include "client/game/kit/Faders.h"
#include "tests/support/CanvasTest.h"

namespace {

using enum JPopFaderMgr::eFadeType;

class JPopFaderMgrTest : public CanvasTest {
protected:
    static constexpr Rgba kScene = Rgba::Hex(0x00ff00);

    JPopFaderMgrTest() {
        const Ref<Image> scene = Put<Image>("scene", {0, 0, 1280, 720});
        scene->picture = "bg/plain";
        scene->keepsForm = false;
        scene->color = Color::Hex(0x00ff00);
        // Game time stands still in all these tests, so a fade that depended on it would never
        // finish.
        Time::SetSpeed(0);
    }

    static double ShareOfSceneSeen() {
        const Pixels screen = Draw::Read();
        // Only exact matches count, so a pixel that is still slightly tinted is not seen as scene.
        return double(std::ranges::count(screen.colors, kScene)) / double(screen.colors.size());
    }
    size_t ShownFaders() const { return faders->Object().GetComponentsInChildren<FaderBasic>().size(); }

    Ref<JPopFaderMgr> faders = BuildObject("JPopFaderMgr")->GetComponent<JPopFaderMgr>();
};

TEST_F(JPopFaderMgrTest, EachCoversTheWholeScreenAndUncoversItWhileTheGameStandsStill) {
    for (const auto type : {BlockColor, WhiteColor, Cloud, Attack, Raid}) {
        SCOPED_TRACE(int(type));
        faders->FadeIn(type);
        Advance(0.2);
        // A second request in the middle of a fade must not make it count as complete.
        faders->FadeIn(BlockColor);
        EXPECT_TRUE(faders->IsFadeIn() && !faders->IsFadeInComplete());
        Advance(1);
        EXPECT_TRUE(faders->IsFadeInComplete());
        EXPECT_EQ(ShareOfSceneSeen(), 0);

        faders->FadeOut();
        // Right after FadeOut the screen is still covered, so IsFadeIn holds while neither end is
        // reached.
        EXPECT_TRUE(faders->IsFadeIn() && !faders->IsFadeInComplete() && !faders->IsFadeOutComplete());
        Advance(1.2);
        EXPECT_TRUE(faders->IsFadeOutComplete());
        EXPECT_EQ(ShareOfSceneSeen(), 1);
    }
}

TEST_F(JPopFaderMgrTest, TheFieldIsCoveredBelowAnOpenWindow) {
    const Ref<Canvas> windows = Make<Canvas>("windows");
    // Takes the order from the real window manager, so the fader is tested against the depth that
    // windows have in the game.
    windows->order = Templates::Original("GUIWindowManager")->GetComponent<Canvas>()->order;
    const Ref<Image> page = Put<Image>("page", {0, 0, 640, 720}, windows->Object());
    page->picture = "bg/plain";
    page->keepsForm = false;
    page->color = Color::Hex(0x00ff00);
    page->StartRoutine(faders->CR_FadeIn(Cloud, JPopFaderMgr::Depth::BelowWindows));
    Advance(1.2);
    EXPECT_TRUE(faders->IsFadeInComplete() && !faders->IsOverAll());
    // The page has the same green and lies over 640 of 1280 pixels, so half the screen stays green
    // although the field is covered.
    EXPECT_EQ(ShareOfSceneSeen(), 0.5);
}

TEST_F(JPopFaderMgrTest, NothingFadesWithoutAFader) {
    // No fader belongs to this value, so fading must end at once and not leave anyone waiting.
    faders->FadeIn(JPopFaderMgr::eFadeType(5));
    faders->FadeOut();
    EXPECT_TRUE(faders->IsFadeOutComplete());
    EXPECT_FALSE(faders->IsFadeInComplete());
}

TEST_F(JPopFaderMgrTest, TheLaterOfTwoFadesCountsAndAllWhoWaitGoOn) {
    const Ref<Component> caller = canvas->GetComponent<Canvas>();
    for (const auto& [first, second] :
         {std::pair{Cloud, Cloud}, {BlockColor, BlockColor}, {Cloud, Attack}, {Raid, WhiteColor}}) {
        SCOPED_TRACE(int(first) * 10 + int(second));
        const RoutineHandle in = caller->StartRoutine(faders->CR_FadeIn(first));
        Advance(0.3);
        const RoutineHandle out = caller->StartRoutine(faders->CR_FadeOut());
        Advance(0.1);
        // The waiting routine is over although its fade was cut short after 0.3 seconds; otherwise
        // its caller would hang.
        EXPECT_FALSE(in || faders->IsFadeInComplete());

        faders->FadeIn(second);
        Advance(1.2);
        EXPECT_FALSE(out);
        EXPECT_TRUE(faders->IsFadeInComplete());
        // Even when the two types differ, the first fader must be gone and only the second remain.
        EXPECT_EQ(ShownFaders(), 1u);

        faders->FadeOut();
        Advance(1.2);
        EXPECT_EQ(ShownFaders(), 0u);
    }
}

}  // namespace
