/*
 * Tests the question window: which callback answers, when it runs, and what happens when windows
 * meet each other or a lock. A request is plain data passed to PopWindow(), and its callbacks
 * leave notes that are compared afterwards. An answer runs when the window has gone, not at the
 * click, so the scripts let time pass before they look. A newer request usually replaces the
 * window that is open, and the answer of the old one is then dropped.
 */
#include "client/DOduradira/Pop/JPopItems.h"
#include "tests/DOduradira/Pop/PopTest.h"

class JPopWindowTest : public PopTest {
protected:
    // Each callback notes its own name, so the notes tell which one ran. Without hasSub both the
    // caption and the callback are empty, and the window does without that button.
    JPopWindow::Request Question(bool hasSub = true, bool hasClose = false) {
        return {.title = "Leave the battle?",
                .message = "Your dragons keep what they have found, but this stage starts from the beginning.",
                .confirmButtonText = "Leave",
                .onConfirm = Note("confirm"),
                .subButtonText = hasSub ? "Stay" : "",
                .onSub = hasSub ? Note("sub") : nullptr,
                .showCloseButton = hasClose,
                .onClose = Note("close")};
    }

    // Builds a view with just a confirm button and leaves the other parts out as "none", so the
    // window must cope without them. It notes "gone" when it closes.
    Ref<JPopWindowItem> CustomView() {
        const auto view = BuildObject(R"(
prize : JPopWindowItem
  titleText = none
  subButton = none
  closeButton = none
  remainLifeTimeFillAmountImage = none
  confirmButton
    size = 200 60)",
                                      screen)
                              ->GetComponent<JPopWindowItem>();
        view->onCloseEvent = Note("gone");
        return view;
    }
};

TEST_F(JPopWindowTest, IsAnsweredOnceByButtonBackKeyOrCountdown) {
    // The back key takes the close button if there is one, then the sub button, then confirm. The
    // countdown takes confirm by default, and otherwise goes by the same order as the back key.
    const struct {
        bool hasSub, hasClose, defaultIsConfirm;
        const char *script, *answer;
    } cases[] = {
        {true, true, true, "click confirmButton\nback", "confirm"},
        {true, true, true, "click subButton\nclick confirmButton", "sub"},
        {true, true, true, "click closeButton", "close"},
        {true, true, true, "back\nback", "close"},
        {true, false, true, "back", "sub"},
        {false, false, true, "back", "confirm"},
        {true, true, true, "advance 0.75", "confirm"},
        {true, true, false, "advance 0.75", "close"},
        {true, false, false, "advance 0.75", "sub"},
        {false, false, false, "advance 0.75", "confirm"},
    };
    for (const auto& one : cases) {
        SCOPED_TRACE(one.script);
        auto request = Question(one.hasSub, one.hasClose);
        // A script that advances by 0.75 after the first 0.3 reaches 1.05, just past the end.
        request.lifeTime = 1;
        request.defaultIsConfirmButton = one.defaultIsConfirm;
        Pop().PopWindow(request);
        Do(std::string("advance 0.3\n") + one.script);
        EXPECT_EQ(Noted(), Notes{}) << "before it has gone";
        EXPECT_FALSE(Touches().AllowRayInput());
        // Takes the clicked windows past their countdown too, as 0.3 + 1.2 is 1.5. A second answer
        // would show up in the notes.
        Do("advance 1.2");
        EXPECT_EQ(Noted(), Notes{one.answer});
        EXPECT_FALSE(Pop().IsPopWindowShow());
        EXPECT_TRUE(Touches().AllowRayInput());
    }
}

TEST_F(JPopWindowTest, ShowsWhatItIsGiven) {
    Pop().PopWindow(Question());
    Do("advance 0.3\nexpect subButton.caption = Stay\nexpect no closeButton\nexpect no remainLifeTimeText");
    // The window covers the button behind it, so the script cannot click there.
    EXPECT_THROW(Do("click shopButton"), DriveError);
    Photograph("window");

    Time::SetSpeed(0);
    Pop().PopWindow({.message = "The egg hatches at once.",
                     .showCloseButton = true,
                     .subIcon = "icon/gem",
                     .subText = "120",
                     .lifeTime = 3.2f});
    // The rest is rounded up: 3.2 shows as 4, and 3.2 - 1.3 = 1.9 as 2. It counts in real time,
    // since the speed is 0.
    Do("expect remainLifeTimeText.text = 4\nadvance 1.3\nexpect remainLifeTimeText.text = 2");
    Do("expect no subButton\nexpect subIcon\nexpect confirmButton.caption = OK");
    Photograph("window-countdown");

    std::string tale;
    for (int i = 0; i < 60; ++i) tale += "The servers are being mended. ";
    // A text of mere blanks counts as none, so its part stays hidden.
    Pop().PopWindow({.message = tale, .subText = "  "});
    Do("advance 0.3\nexpect no subGameObject");
    ShownAt("messageText")->AddComponent<MeantSo>();  // it is cut
    Photograph("window-long");
    Do("click confirmButton");
}

TEST_F(JPopWindowTest, ReplacedWindowNeverAnswersUnlessTheNewOneSaysSo) {
    Pop().PopWindow(Question());
    // Confirmed but not yet gone when the next request comes, so this answer is lost.
    Do("advance 0.3\nclick confirmButton");
    Pop().PopWindow(Question());
    Do("advance 1");
    EXPECT_EQ(Noted(), Notes{});
    // Runs the onConfirm of the window it replaces, and does so at once, before a frame has
    // passed.
    Pop().PopWindow({.message = "Next", .runsReplacedConfirm = true});
    EXPECT_EQ(Noted(), Notes{"confirm"});
    Do("expect messageText.text = Next");
}

TEST_F(JPopWindowTest, ProtectedWindowOnlyYieldsToPlainNotices) {
    Pop().PopWindow({.canNotCloseWithOtherPopWindow = true, .label = "crash", .useBackButtonToClose = false});
    const auto view = CustomView();
    // This request brings a callback and a view of its own, so it is dropped, and the view must be
    // destroyed with it.
    Pop().PopWindow({.onConfirm = Note("dropped"), .customItem = view});
    Do("back\nadvance 0.5");
    EXPECT_TRUE(Pop().IsShowLabel("crash")) << "the dropped request has no say about the back key";
    EXPECT_FALSE(view);
    // A plain notice may take the place of the protected window, which the empty label shows.
    Pop().PopWindow({.message = "Hello"});
    EXPECT_TRUE(Pop().IsShowLabel(""));
}

TEST_F(JPopWindowTest, ClosedByCodeLeavesNothingThatActsOnTheNext) {
    Pop().PopWindow({.onConfirm = Note("first"), .lifeTime = 0.5f, .label = "a"});
    // The label does not match, so the window stays open.
    Pop().PopWindowClose("b");
    EXPECT_TRUE(Pop().IsPopWindowShow());
    Pop().PopWindowClose("a");
    Pop().PopWindow(Question());
    // Well past the 0.5 seconds of the first window, whose countdown must neither close nor answer
    // the second.
    Do("advance 2");
    EXPECT_TRUE(Pop().IsPopWindowShow());
    EXPECT_EQ(Noted(), Notes{});
}

TEST_F(JPopWindowTest, CallersViewOutlivesItsSceneAndGoesWithTheWindow) {
    const auto view = CustomView();
    // Turns the back key off for this view, so the "back" in the script has no effect and the
    // click gives the answer.
    view->IsEnableBackKey = false;
    Pop().PopWindow({.title = "Lost", .onConfirm = Note("confirm"), .customItem = view});
    Do("load EmptyScene\nback\nadvance 0.5\nclick prize/confirmButton\nadvance 0.5");
    // The view closes first, and the answer runs after that.
    EXPECT_EQ(Noted(), (Notes{"gone", "confirm"}));
    EXPECT_FALSE(view);
}

TEST_F(JPopWindowTest, WorksUnderTheLocksOfOthersUnlessItAsksNotTo) {
    Pop().PopWaiting();
    // With blockInput the window obeys the lock set by PopWaiting(), so neither the back key nor
    // the click gets through.
    Pop().PopWindow({.onConfirm = Note("blocked"), .blockInput = true});
    EXPECT_THROW(Do("advance 0.3\nback\nclick confirmButton"), DriveError);
    Pop().PopWindow(Question());
    Do("advance 1.3\nclick confirmButton\nadvance 0.3");
    EXPECT_EQ(Noted(), Notes{"confirm"});
    // The window could be used, but the lock of the other one must still be in force.
    EXPECT_FALSE(Touches().AllowUIInput());
}

TEST_F(JPopWindowTest, LiesUnderTheLoadingOverlayUnlessItAsksNotTo) {
    Pop().PopLoadingImmediately();
    Pop().PopWindow(Question());
    // The overlay lies above the window and takes the click. The next request is raised above it.
    EXPECT_THROW(Do("advance 0.3\nclick confirmButton"), DriveError);
    Pop().PopWindow({.overPopLoading = true});
    Do("advance 0.3\nclick confirmButton");
}

TEST_F(JPopWindowTest, WarningStaysUntilClosedAndLocksNothing) {
    Pop().PopWarning("Your device's clock is wrong. Some rewards may come late.");
    // Five seconds do not end the warning, and the screen behind it can still be used.
    Do("advance 5\nclick shopButton");
    Photograph("warning");
    Do("click jPopWarning/panel/closeButton\nexpect no warningText");
}
