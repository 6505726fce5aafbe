/*
 * Drives small input and feedback components with simulated keys, pointers and time: closing on
 * the back key, relaying gestures and vibrating after a delay. Objects are built from template
 * text, and the outcome is read from their state, from recorded letters or from the device's list
 * of vibrations.
 */
#include "client/ui/framework/widgets/PointerRelays.h"

#include "client/reserve/framework/PointerRelays.h"
#include "client/ui/framework/CompGUIPop.h"
#include "engine/templates/Templates.h"
#include "tests/ScreenTest.h"

namespace {

using PointerRelaysTest = ScreenTest;

TEST_F(PointerRelaysTest, TheBackKeyClosesTheLatestPanelUnlessPopupsBlockIt) {
    const Ref<GameObject> kept = BuildObject("CompGUICloseOnBackButton");
    const Ref<GameObject> dropped = BuildObject("CompGUICloseOnBackButton\n  destroyOnBack = true");
    CompGUIPop::LockBackButton();
    Do("back");
    EXPECT_TRUE(dropped);
    CompGUIPop::UnlockBackButton();
    Do("back");
    EXPECT_TRUE(!dropped && kept->IsActive());
    Do("back");
    EXPECT_FALSE(kept->IsActive());
}

TEST_F(PointerRelaysTest, EachGestureReachesItsActions) {
    const Ref<GameObject> pad =
        BuildObject("screen : Canvas\n  pad : JUI_ButtonEvent, JUI_DragEvent\n    size = 100 100")->Find("pad");
    std::string told;
    const auto note = [&](char letter) {
        // A letter is added only if it differs from the last one, so a drag over many frames
        // leaves a single '-'.
        return Callback<const Pointer&>(pad,
                                        [&told, letter] { told += told.ends_with(letter) ? "" : std::string{letter}; });
    };
    JUI_ButtonEvent& press = *pad->GetComponent<JUI_ButtonEvent>();
    JUI_DragEvent& drag = *pad->GetComponent<JUI_DragEvent>();
    press.onPointerDown = note('v'), press.onPointerUp = note('^'), press.onPointerExit = note('x');
    drag.onBeginDrag = note('('), drag.onDrag = note('-'), drag.onEndDrag = note(')'), drag.onClick = note('c');
    Step();

    Tap("pad");
    EXPECT_THAT(std::exchange(told, ""), testing::StartsWith("v^c"));
    Do("drag pad 200 0");
    // The drag of 200 leaves the pad, which is 100 wide, so the exit falls between drag steps and
    // no click follows.
    EXPECT_THAT(told, testing::MatchesRegex(R"(v\(-x-\^\))"));
}

TEST_F(PointerRelaysTest, AVibratorShakesOnceAfterEachDelay) {
    const Ref<GameObject> shaker = BuildObject("JVibrator\n  delay = 0.5");
    // The second round shows that activating the object again starts the delay anew.
    for (const size_t before : {0u, 1u}) {
        shaker->SetActive(true);
        Advance(0.4);
        EXPECT_EQ(device.vibrations.size(), before);
        Advance(1);
        EXPECT_EQ(device.vibrations.size(), before + 1);
        shaker->SetActive(false);
    }
}

}  // namespace
