/*
 * Drives the waiting and loading overlays, and the input holds beside them, frame by frame. A test
 * shows an overlay through Pop(), lets time pass with Do, then compares what is seen with the
 * notes its callbacks left. Both overlays answer a close before their fade is over, so a check
 * made right after PopWaitingClose or PopLoadingClose still finds them shown.
 */
#include "client/DOduradira/Pop/PopParts.h"
#include "tests/DOduradira/Pop/PopTest.h"

class JPopWaitingTest : public PopTest {
protected:
    static float Darkness() { return ShownAt("bgImage")->GetComponent<PopCover>()->color.a; }
};

using JPopLoadingTest = PopTest;

TEST_F(JPopWaitingTest, ShortWaitBlocksButIsNeverSeen) {
    const Heard clicks(ShownAt("shopButton")->GetComponent<Button>()->onClick);
    Pop().PopWaiting({.onDark = Note("dark"), .bgAlpha = 0.5f});
    Do("advance 0.8\ntap 1170 54");
    // The tap at 0.8 seconds is swallowed although nothing is visible yet: input is blocked from
    // the call on, not from the darkening.
    EXPECT_EQ(clicks.times, 0);
    Pop().PopWaitingClose();
    Do("advance 0.05\nexpect WaitingGo/nestedCanvasGroup.alpha = 0");
    EXPECT_EQ(Darkness(), 0);
    EXPECT_TRUE(Pop().IsPopWaitingShow());
    Pop().PopWaitingClose();  // must not stop the fade for good
    Do("advance 2\nclick shopButton");
    EXPECT_FALSE(Pop().IsPopWaitingShow());
    // The wait was closed before it grew dark, so its onDark is dropped.
    EXPECT_EQ(Noted(), Notes{});
}

TEST_F(JPopWaitingTest, SecondShowBeginsAnewAndOneCloseEndsBoth) {
    Pop().PopWaiting({.onDark = Note("first")});
    Do("advance 0.8");
    Pop().PopWaiting({.onDark = Note("second"), .bgAlpha = 0.5f});
    // The delay starts again with the second show: 1.6 seconds after the first one nothing is
    // visible, and 0.4 seconds later it is.
    Do("advance 0.8\nexpect WaitingGo/nestedCanvasGroup.alpha = 0\nadvance 0.4");
    Do("expect WaitingGo/nestedCanvasGroup.alpha = 1");
    EXPECT_EQ(Darkness(), 0.5f);
    EXPECT_EQ(Noted(), Notes{"second"});
    Photograph("waiting");
    // With true the overlay is gone within the call, so no frame passes before the checks.
    Pop().PopWaitingClose(true);
    EXPECT_FALSE(Pop().IsPopWaitingShow());
    EXPECT_TRUE(Touches().AllowUIInput() && Touches().AllowRayInput());
}

TEST_F(JPopWaitingTest, InputHoldsCountAndDoNotReachBeyondAReset) {
    auto first = std::make_unique<InputHold>("Buy");
    auto second = std::make_unique<InputHold>("Buy");
    // Two holds with one name count as two, and closing the waiting overlay releases neither.
    first.reset();
    Pop().PopWaitingClose();
    EXPECT_FALSE(Touches().AllowUIInput());
    second.reset();
    EXPECT_TRUE(Touches().AllowUIInput());

    first = std::make_unique<InputHold>("Buy");
    Reset();
    Pop().PopWaiting();
    // This hold was taken before the reset, so letting it go must not lift the block of the new
    // overlay.
    first.reset();
    EXPECT_FALSE(Touches().AllowUIInput());
}

TEST_F(JPopLoadingTest, CallsBackWhenDarkAndShowsATip) {
    UseRealTables();
    Pop().PopLoading({.onDark = Note("dark"), .text = "Flying to the valley", .subText = "Clover Vale 3-12"});
    Do("advance 0.1");
    EXPECT_EQ(Noted(), Notes{});
    Do("advance 0.2\nexpect tipText\nexpect tipImage.picture ~ bg/");
    EXPECT_EQ(Noted(), Notes{"dark"});
    Photograph("loading");
    Pop().PopLoading({.text = "On", .tipType = TipType(7)});
    Do("expect no tipText\nexpect no tipImage");
    Photograph("loading-plain");
}

TEST_F(JPopLoadingTest, ClosedDuringItsFadeItStillCallsBackAndEndsHidden) {
    Pop().PopLoading({.onDark = Note("dark")});
    Do("advance 0.05");
    Pop().PopLoadingClose();
    EXPECT_TRUE(Pop().IsPopLoadingShow());
    Do("advance 0.3\nclick shopButton");
    EXPECT_EQ(Noted(), Notes{"dark"});
    EXPECT_FALSE(Pop().IsPopLoadingShow());
}

TEST_F(JPopLoadingTest, WhoWaitsForTheDarkGoesOnAlsoWhenAnotherTakesOver) {
    const RoutineHandle waiting = Pop().StartRoutine(Pop().CR_PopLoading());
    Do("advance 0.05");
    EXPECT_TRUE(waiting);
    // Taking over ends the older routine too; otherwise whoever waits on it would hang.
    Pop().PopLoading({.onDark = Note("second")});
    Step(2);
    EXPECT_EQ(Noted(), Notes{"second"});
    EXPECT_FALSE(waiting);
}
