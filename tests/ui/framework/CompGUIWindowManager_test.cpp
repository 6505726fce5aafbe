/*
 * Drives the window manager through changes, returns, failures and resets, and checks which
 * windows enter, leave or stay loaded. The test windows write a sign for each call into one shared
 * diary, so an expectation is a string that gives the calls in their order. Reading the diary
 * empties it, so a test has to read it at the point from which it wants to count. The remaining
 * tests cover what goes along with windows: the cover over the field, popups, the HUD's tabs,
 * rewards and locked contents.
 */
#include "client/ui/framework/CompGUIWindowManager.h"

#include "client/DOduradira/Services/JTouchInput.h"
#include "client/net/PacketEnum.h"
#include "client/net/Records.h"
#include "client/ui/framework/Screen.h"
#include "client/ui/framework/hud/CompGUIHUD.h"
#include "client/ui/framework/widgets/CompGUITabGroup.h"
#include "client/ui/views/PopAlarm.h"
#include "engine/content/Content.h"
#include "engine/templates/Scene.h"
#include "tests/ScreenTest.h"
#include "tests/support/HeardLog.h"

using testing::ElementsAre;
using testing::HasSubstr;

namespace {

using enum WindowId;
constexpr WindowId kA = Friend, kB = Profile, kC = Clan;

PerWorld<std::string> diary;

/// Writes "+A" when it is entered, "<A" when by going back, "-A" when it is left, and "=A" when it is asked for again.
class DiaryWindow : public CompGUIWindow {
public:
    static constexpr WindowId kWindow = kA;

    std::string letter;
    std::function<void()> whenEntered;

    void Enter(bool isBack) override {
        Note(isBack ? "<" : "+");
        // The hook runs after the sign is written, so whatever it sets off stands behind the "+"
        // or "<" of this window.
        if (whenEntered) whenEntered();
    }
    void Exit() override { Note("-"); }
    void ReEnter() override { Note("="); }
    // Refuses the third tab. A tap on it must then leave no number in the diary.
    bool OnHudTabTerms(int32_t index) override { return index != 2; }
    void OnHudTabSelected(int32_t index) override { Note(std::to_string(index)); }
    void OnReceive(PacketEnum, const IRequest&, const ResBasic&) override { Note("!"); }

    FIELDS(DiaryWindow, letter);

private:
    void Note(const std::string& sign) const { *diary += (diary->empty() ? "" : " ") + sign + letter; }
};
COMPONENT(DiaryWindow);

struct WindowManagerTest : ScreenTest {
    // The templates come first, so that each of the three ids can be shown as soon as the manager
    // exists. A test may store another template under the same path later, as long as that window
    // has not been loaded yet.
    WindowManagerTest() {
        Define(kA, "A"), Define(kB, "B"), Define(kC, "C");
        CompGUIWindowManager::Create();
        manager = CompGUIWindowManager::Instance();
        Step();
    }

    static void Define(const std::string& path, const std::string& letter, const std::string& lines = "") {
        PutTemplate(path, "DiaryWindow\n  letter = " + letter + "\n" + lines);
    }
    static void Define(WindowId id, const std::string& letter, const std::string& lines = "") {
        Define(CompGUIWindowManager::Get_WindowPrefabPath(id), letter, lines);
    }
    // Asks for all the windows in one go and lets time pass only after the last. A test that needs
    // time between two windows calls this once for each.
    void Visit(std::initializer_list<WindowId> ids) {
        for (const WindowId id : ids) manager->Change_Window(id);
        Advance(0.4);
    }
    static std::string Told() { return std::exchange(*diary, ""); }
    bool IsLoaded(WindowId id) const { return manager->GetManagedWindowItem(id); }

    Ref<CompGUIWindowManager> manager;
};

TEST_F(WindowManagerTest, GoesBackTheWayThatItCameWithEachWindowOnce) {
    // The way back holds a window once, at its latest place. After A B A B it runs B, A, B: the
    // first A is gone because A was left again later, while the earlier B still lies behind the
    // shown one. Going to Empty cuts the way, so after A B Empty C nothing but C is left to leave.
    const struct {
        std::vector<WindowId> way;
        std::string back;
    } cases[] = {
        {{kA}, "-A"},
        {{kA, kA}, "-A"},
        {{kA, kB, kC}, "-C <B -B <A -A"},
        {{kA, kB, kA, kB}, "-B <A -A <B -B"},
        {{kA, kB, Empty, kC}, "-C"},
    };
    for (const auto& [way, back] : cases) {
        for (const WindowId id : way) Visit({id});
        // Throws away what the way there has written, so that the next reading holds the closing
        // alone.
        Told();
        manager->Close_Window();
        EXPECT_EQ(Told(), back);
        EXPECT_FALSE(manager->IsShow());
        // Closing everything keeps A loaded. The next test shows the contrast: windows that are
        // left one by one through going back are unloaded.
        EXPECT_TRUE(IsLoaded(kA));
    }
}

TEST_F(WindowManagerTest, KeyHudAndCloseButtonEachGoBackOneWindow) {
    // Takes the place of the constructor's template for A before A is loaded. With the HUD's back
    // button switched off there, A has to be left by its own close button.
    PutTemplate(CompGUIWindowManager::Get_WindowPrefabPath(kA),
                "DiaryWindow : CompGUIHUDSetter\n  letter = A\n  optionData.showBackButton = false");
    // The second C neither leaves nor enters. It is asked for again, which gives "=C" and adds no
    // step to the way back.
    Visit({kA, kB, kC, kC});
    EXPECT_EQ(Told(), "+A -A +B -B +C =C");
    for (const auto& [gesture, told] : {std::pair{"back", "-C <B"},
                                        {"click backButton", "-B <A"},
                                        {"click GUIWindow_Friend_Prefab/closeButton", "-A"}}) {
        Do(gesture);
        Advance(0.4);
        EXPECT_EQ(Told(), told) << gesture;
    }
    EXPECT_FALSE(IsLoaded(kA) || IsLoaded(kB) || IsLoaded(kC));
    EXPECT_FALSE(IsShown("backButton"));

    // With no window left to leave, the same key opens a popup instead.
    Do("back");
    EXPECT_TRUE(JPop::Instance()->IsPopWindowShow()) << "the question whether to quit";
}

// Two windows are shown, yet each event is heard once: they tell of the change between no window
// and some window, not of the change from A to B.
TEST_F(WindowManagerTest, CoversTheFieldFromTheFirstWindowToTheLast) {
    Heard<bool> states(manager->OnShowStateChanged);
    Heard<> shown(manager->OnShow), hidden(manager->OnHide);
    const auto expectCovered = [&](bool isCovered) {
        EXPECT_EQ(IsShown("ingameCover"), isCovered);
        EXPECT_EQ(JTouchInput::Instance()->AllowRayInput(), !isCovered);
    };
    expectCovered(false);
    Visit({kA, kB});
    expectCovered(true);
    manager->Close_Window();
    expectCovered(false);

    EXPECT_THAT(states.carried, ElementsAre(true, false));
    EXPECT_EQ(std::pair(shown.times, hidden.times), std::pair(1, 1));
}

TEST_F(WindowManagerTest, PreparesAWindowBeforeItEntersAndClosesThePopups) {
    ASSERT_TRUE(ShowPopup<PopAlarm>());
    // The callback sets the letter before Enter runs, which is why the diary says "+Z". The onExit
    // hook comes after Exit, hence "-Z bye".
    const auto window = ShowWindow<DiaryWindow>([](auto& its) { its.letter = "Z"; });
    window->onExit = [] { *diary += " bye"; };
    EXPECT_FALSE(JPop::Instance()->IsOpenPopup());

    manager->Back_Window();
    EXPECT_EQ(Told(), "+Z -Z bye");
}

TEST_F(WindowManagerTest, KeepsTenWindowsAndDropsTheOneThatWasNotShownForLongest) {
    // Gives ids that follow each other, with nth(0) eleven before EventMain and nth(10) directly
    // before it.
    const auto nth = [](int n) { return WindowId(int(EventMain) - 11 + n); };
    Define("Any", "X");
    for (int n = 0; n < 10; ++n) manager->Change_Window(nth(n), "Any", true, false);
    // Ten windows are loaded by now and nth(0) is the oldest. Showing it again makes nth(1) the
    // one that was not shown for longest, so loading an eleventh drops nth(1).
    Visit({nth(0)});
    manager->Get_Window(nth(10), "Any");
    EXPECT_FALSE(IsLoaded(nth(1)));
    EXPECT_TRUE(IsLoaded(nth(0)) && IsLoaded(nth(2)) && IsLoaded(Empty));

    // These are nineteen more ids, far beyond the limit of ten, so nth(0) would have to go if
    // being shown did not protect it.
    for (int n = 1; n < 20; ++n) manager->Get_Window(nth(n), "Any");
    EXPECT_TRUE(IsLoaded(nth(0))) << "it is being shown";
}

TEST_F(WindowManagerTest, StaysWhereItIsWhenAWindowHasNoTemplate) {
    HeardLog log;
    Visit({kA, AlchemyChamber});
    EXPECT_FALSE(manager->Change_Window(Length));

    // There is no "-A": the manager finds out that the template is missing before it makes A
    // leave. The log has one entry, so the refused Length adds none.
    EXPECT_EQ(Told(), "+A");
    EXPECT_EQ(manager->CurrentWindowId(), kA);
    EXPECT_THAT(log.Take(), ElementsAre(HasSubstr("GUIWindow_AlchemyChamber_Prefab")));
}

TEST_F(WindowManagerTest, ReplacesTheShownWindowByAnotherTemplateOfIt) {
    Define("Winter", "W");
    Visit({kB, kA});
    Heard<> shown(manager->OnShow);
    const Ref<CompGUIWindow> usual = manager->CurrentWindow();
    Told();

    // The first call finds A shown from another template and replaces it. The second finds the
    // wanted template already there and just asks the window again, which writes "=W".
    manager->Change_Window(kA, "Winter", true, false);
    manager->Change_Window(kA, "Winter", true, false);
    Step();
    // The step before this lets the old window's object go, and the reference to it turns false.
    EXPECT_FALSE(usual);
    EXPECT_EQ(manager->CurrentWindow().As<DiaryWindow>()->letter, "W");
    EXPECT_EQ(shown.times, 1);

    Do("back");
    // The replaced A is not on the way back. From W it leads straight to B.
    EXPECT_EQ(Told(), "-A +W =W -W <B");
}

TEST_F(WindowManagerTest, AWindowMayLeaveOrFailWhileItEnters) {
    HeardLog log;
    // B goes back from within its own Enter, so "+B" is followed at once by "-B <A". C is then
    // reached from A and throws while it enters. The error is logged, but C stays the shown
    // window, and the back key leaves it in the usual way with "-C <A".
    manager->Get_Window<DiaryWindow>(kB)->whenEntered = [this] { manager->Back_Window(); };
    manager->Get_Window<DiaryWindow>(kC)->whenEntered = [] { throw std::runtime_error("no data"); };

    Visit({kA, kB, kC});
    Do("back");

    EXPECT_EQ(Told(), "+A -A +B -B <A -A +C -C <A");
    EXPECT_THAT(log.Take(), ElementsAre(HasSubstr("no data")));
}

// C, A and B are visited in turn, and A hides by alpha alone. The first answer reaches A and B but
// not C, which is hidden the usual way. Once A has been left by going back, it hears nothing more,
// and the second answer reaches C alone.
TEST_F(WindowManagerTest, AWindowThatHidesByAlphaRunsOnAndHearsAnswersUntilItIsLeftBackwards) {
    Define(kA, "A", "  alphaZeroInsteadInactive = true");
    const auto answer = [] { JGameServer::InvokeListener(PacketEnum::Login, IRequest{}, ResBasic{}); };
    Visit({kC, kA, kB});
    const Ref<CanvasGroup> group = manager->Get_Window(kA)->GetComponent<CanvasGroup>();
    EXPECT_TRUE(group->alpha == 0 && !group->takesInput);
    Told();

    answer();
    manager->Back_Window();
    EXPECT_TRUE(group->alpha == 1 && group->takesInput);
    manager->Back_Window();
    answer();
    EXPECT_EQ(Told(), "!A !B -B <A -A <C !C");
}

// A has three tabs, and the first two name an object to show. It starts on index 1 with "right"
// visible and no number in the diary, as that choice is not a tap. Tab 2 is refused, tab 0 writes
// "0A". B brings two tabs, so the third disappears, and C brings none, which hides the whole
// group.
TEST_F(WindowManagerTest, LendsTheHudsTabsToTheShownWindow) {
    Define(kA, "A", R"(  tabDatas = Str_Word_Confirm icon/gem left | Str_Word_Confirm right | Str_Word_Confirm
  selectedTabIndex = 1
  left : Label
  right : Label)");
    Define(kB, "B", "  tabDatas = Str_Word_Confirm | Str_Word_Confirm");
    Visit({kA});
    EXPECT_TRUE(IsShown("right") && !IsShown("left"));

    Tap("tab[2]");
    Tap("tab[0]");
    EXPECT_TRUE(IsShown("left") && !IsShown("right"));
    Visit({kB});
    EXPECT_FALSE(IsShown("tab[2]"));
    Tap("tab[1]");
    EXPECT_EQ(Told(), "+A 0A -A +B 1B");

    Visit({kC});
    EXPECT_FALSE(IsShown("tabGroup"));
}

TEST_F(WindowManagerTest, OutlivesScenesButNotAReset) {
    Visit({kA});
    const Ref<CompGUIHUD> hud = CompGUIHUD::Instance();
    Scene::Load(JKernel::EmptyScene);
    Step(2);
    EXPECT_TRUE(hud && manager && IsShown("GUIWindow_Friend_Prefab"));

    Reset();
    EXPECT_FALSE(hud || CompGUIWindowManager::Instance() || IsShown("GUIHUD_Prefab"));
}

TEST_F(WindowManagerTest, ConfirmsARewardWindow) {
    // Nothing is tapped here. The window confirms itself when its lifetime of 1 has run out,
    // within the 2 that pass below.
    CompGUIWindowManager::PopGetReward({.title = "Gift", .onConfirm = [] { *diary = "taken"; }, .lifeTime = 1});
    Advance(2);
    EXPECT_EQ(Told(), "taken");
}

TEST_F(WindowManagerTest, FindsAShareOfTheScreenInItsUnits) {
    // On the screen of 1280 by 720 units, 0.25 of the width is 320 and the whole height is 720.
    EXPECT_EQ(manager->GetViewPortToPosition({0.25f, 1, 0}), (Vector3{320, 720, 0}));
}

TEST_F(WindowManagerTest, TellsWhatOpensALockedContent) {
    // Before the login a content counts as open. The same "Quest" is refused once there is an
    // account to judge by.
    EXPECT_TRUE(CompGUIWindowManager::Check_ContentUnlock("Quest"));
    LogIn();
    // A known content says what opens it, while an unknown one is refused with a general sentence
    // instead of an error.
    for (const auto& [contentId, toast] :
         {std::pair{"Quest", "Collect it at star 6 of the star road."}, {"NoSuchContent", "This is not open yet."}}) {
        EXPECT_FALSE(CompGUIWindowManager::Check_ContentUnlock(contentId));
        Step(2);
        EXPECT_EQ(TextOf("message"), toast);
    }
}

}  // namespace
