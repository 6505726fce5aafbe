/*
 * Builds small windows from template text, lets AutoLayout arrange and dress them, and checks what
 * reaches the screen: places, looks, captions, touches, scrolling and fading. Nearly all tests go
 * through Open, which replaces the window and waits for its opening motion to end. They then read
 * places with At and components with The, and send commands such as clicks through Do, which
 * throws DriveError when a thing can't be reached. Two small components play the part of game
 * code. After hiding or altering something, most tests let frames pass before they look again.
 */
#include "engine/canvas/Staging.h"
#include "engine/content/Content.h"
#include "engine/device/Application.h"
#include "engine/drive/Drive.h"
#include "engine/drive/Shown.h"
#include "engine/layout/Trimming.h"
#include "engine/math/RectMath.h"
#include "engine/templates/Templates.h"
#include "tests/support/Allocations.h"
#include "tests/support/CanvasTest.h"

namespace {

/// Stands for the client's tab groups, element groups and counters.
class SaysItsRole : public Component, public HasLayoutRole {
public:
    // FIELDS lists both, so templates can set them by name, as in "role = 1". No child has the
    // index -1, so no tab counts as chosen until a test picks one.
    int32_t role = 0, chosen = -1;

    // The number is cast without a check. The templates here use 0 to 3; under role 0, for
    // instance, buttons get the side looks of tabs.
    LayoutRole RoleInLayout() const override { return LayoutRole(role); }
    int32_t ChosenTab() const override { return chosen; }
    FIELDS(SaysItsRole, role, chosen);
};
COMPONENT(SaysItsRole);

class RefusesToClose : public Component {
public:
    int32_t asked = 0;

    // Counts the request but leaves the object active, so a window whose close button ends up here
    // stays open and can still be looked up by its path afterwards.
    void Close() { ++asked; }
    FIELDS(RefusesToClose, asked);
    ACTIONS(RefusesToClose, Close);
};
COMPONENT(RefusesToClose);

/// So many lines such as "  fact7 : Label".
std::string Many(int count, const std::string& name, const std::string& rest) {
    // The last line ends with a line break too, so callers can append more lines directly: Many(2,
    // "do", " : Button") + "shop : Button" gives do0, do1 and shop, one to a line.
    std::string lines;
    for (int i = 0; i < count; ++i) lines += name + std::to_string(i) + rest + '\n';
    return lines;
}

class AutoLayoutTest : public CanvasTest {
protected:
    /// The lines below the window's own, which may be parted by ";".
    void Open(std::string lines, const std::string& classes = "AutoLayout") {
        // Tests call this in loops, so the former window has to go at once; otherwise a path such
        // as "buy" could still name something in it.
        DestroyNow(window);
        std::string text = "window : " + classes + "\n  ";
        // Indents by two spaces whatever follows a ";" or a line break. "buy : Button;  look =
        // button_cream" thus puts buy below the window at two spaces and its look below buy at
        // four. A value can't contain ";" for the same reason.
        for (const char letter : lines) text += letter == ';' || letter == '\n' ? "\n  " : std::string(1, letter);
        window = BuildObject(text, canvas);
        layout = window->GetComponent<AutoLayout>();
        // Long enough for the opening motion to end, so that places and pixels read afterwards are
        // those at rest.
        Advance(0.4);
    }
    // The result of ShownAt is dereferenced unchecked, here and in The, so the path must name
    // something that is there.
    Rect At(std::string_view path) { return Seen(*ShownAt(path)); }
    std::string Do(std::string_view line) { return Drive(world, line); }
    template <class T> T& The(std::string_view path) { return *ShownAt(path)->GetComponent<T>(); }

    static Rgba MiddleOf(const Pixels& pixels) { return pixels.At(pixels.width / 2, pixels.height / 2); }

    // Open replaces both together. A reference into the former window, such as one got from The,
    // must not be used after the next Open.
    Ref<GameObject> window;
    Ref<AutoLayout> layout;
};

TEST_F(AutoLayoutTest, AScreenThatIsPlacedByHandGetsOnlyWhatItCannotSay) {
    Draw::Open(1560, 720);
    Open(R"(AutoLayout.arranges = false
room : Image, CoversScreen
entrance
  anchors = 0 0 1 1
  night : Image, CoversScreen
group : SaysItsRole
  role = 1
  at = 100 200 300 100
  item : Image x2
    at = 5 5 20 20
tabs : SaysItsRole
  role = 0
  chosen = 1
  at = 500 50 408 52
  tab : Button x2
redNoti : Image
button : Button
  at = 900 500 200 60)");
    // The screen is 1560 wide and the window 1280, so its left edge lies at (1560 - 1280) / 2 =
    // 140. What is placed by hand moves along: item[1] is at 140 + 100 + 5 = 245 and the button at
    // 140 + 900 = 1040. The second item keeps its written 5 5 instead of being set beside the
    // first.
    EXPECT_EQ(Seen(*window), (Rect{140, 0, 1280, 720}));
    EXPECT_EQ(At("room"), (Rect{0, 0, 1560, 720}));
    EXPECT_EQ(At("item[1]"), (Rect{245, 205, 20, 20}));
    EXPECT_FALSE(window->GetComponentInChildren<ScrollView>());
    // Tabs are spread even with arranges off. Two of 200 with a gap of 8 fill the group's 408, so
    // the second starts at 140 + 500 + 200 + 8 = 848, and chosen = 1 gives it the look of the open
    // tab.
    EXPECT_EQ(At("tab[1]"), (Rect{848, 50, 200, 52}));
    EXPECT_EQ(The<Button>("tab[1]").look, "side_on");
    EXPECT_EQ(At("button"), (Rect{1040, 500, 200, 60}));

    // Opening again restarts the motion, so one frame later the window is still below its place.
    // What covers the screen must stand still meanwhile, or a strip along the top would be left
    // bare.
    layout->Open();
    Step();
    EXPECT_GT(Seen(*window).y, 0) << "it rises";
    for (const char* room : {"room", "night"}) EXPECT_EQ(At(room).y, 0) << "but its room has no more than the screen";
}

// Neither a picture with things on it nor a page that fills the window may gain a LayoutTrimming.
// Each of the two also involves a component of the game, which must not tip the choice.
TEST_F(AutoLayoutTest, WhatIsMadeByHandGetsNoGround) {
    Open(R"(AutoLayout.arranges = false
book : Image
  at = 600 50 500 600
  face : Image
    at = 10 10 90 90
  states : RefusesToClose
page : RefusesToClose
  anchors = 0 0 1 1
  veil : Image, CoversScreen
  price : Label
    at = 10 10 90 90)");
    EXPECT_FALSE(window->GetComponentInChildren<LayoutTrimming>());
}

// AutoLayout sits beside a Canvas here, not on a window below one, so the rise is read from the
// page inside. Its x is right from the first frame; y reaches the written 200 when the motion
// ends.
TEST_F(AutoLayoutTest, AScreenWithACanvasOfItsOwnRisesFromBelowItsPlace) {
    BuildObject(R"(result : Canvas, AutoLayout
  AutoLayout.arranges = false
  page : Image
    at = 100 200 300 100)");
    Step();
    EXPECT_EQ(At("page").x, 100);
    EXPECT_GT(At("page").y, 200);
    Advance(0.4);
    EXPECT_EQ(At("page"), (Rect{100, 200, 300, 100}));
}

// The widths are 560, 880 and 1200. Three labels and a button fit the narrowest, a fourth label
// asks for the next, and a hidden label isn't counted. Lists, several slots or a group of role 1
// take the widest at full height, even when empty. Tabs do so although their list is hidden, so
// the window needn't change its size when the list appears.
TEST_F(AutoLayoutTest, ChoosesTheSizeByWhatIsShown) {
    const struct {
        std::string lines;
        float width;
        bool isTallest;
    } cases[] = {
        {"message : Label;okButton : Button", 560, false},
        {Many(3, "fact", " : Label") + "okButton : Button", 560, false},
        {Many(4, "fact", " : Label") + "okButton : Button", 880, false},
        {Many(3, "fact", " : Label") + "more : Label hidden;okButton : Button", 560, false},
        {"portrait : Image", 880, false},
        {Many(30, "fact", " : Label"), 880, true},
        {"rewards : ScrollView", 1200, true},
        {"rewards : ScrollView hidden", 560, false},
        {"slot : Image x3", 1200, true},
        {"rewards : SaysItsRole;  role = 1", 1200, true},
        {"tabs : Button x2;rewards : ScrollView hidden", 1200, true},
    };
    for (const auto& [lines, width, isTallest] : cases) {
        Open(lines);
        EXPECT_EQ(window->Size().x, width) << lines;
        // Compares two truths, so a case marked false also fails if its height is 630.
        EXPECT_EQ(window->Size().y == 630, isTallest) << lines;
        EXPECT_EQ(At("window").Center().x, 640) << lines;
    }
}

// Each case pairs a template with the one condition that must hold for it. The first plain button
// becomes the main one in honey, but cancelButton before it doesn't take that from buy. A look
// written in the template stays. An exit inside a list's row belongs to the row, so the window
// still gets a closeButton of its own.
TEST_F(AutoLayoutTest, DressesByKindAndNameUnlessTheTemplateHasSpoken) {
    // Four buttons put before another make a crowd, in which a button is dressed differently: shop
    // turns round there, while whatever, a name without a dress of its own, stays a plain cream
    // one.
    const std::string four = Many(4, "do", " : Button");
    const std::string cases[][2] = {
        {"btnExit : Button", "btnExit.look = round_berry"},
        {"btnHelp : Button", "btnHelp.icon = help"},
        {"autoSetting : Button", "autoSetting.look = button_honey"},
        {"ware : Button;  title : Label;  buy : Button", "buy.look = button_leaf"},
        {"buy : Button;sell : Button", "buy.look = button_honey"},
        {"buy : Button;sell : Button", "sell.look = button_cream"},
        {"cancelButton : Button;buy : Button", "buy.look = button_honey"},
        {"buy : Button;  look = button_cream", "buy.look = button_cream"},
        {"one : Button;ten : Button;  costText : Label", "ten.look = button_lilac"},
        {four + "shop : Button", "shop.look = round_cream"},
        {four + "whatever : Button", "whatever.look = button_cream"},
        {"minus : Button;amount : Label;plus : Button", "plus.icon = plus"},
        {"txtTitle : Label", "txtTitle.look = Title"},
        {"txtTitle : Label;  look = Sentence", "txtTitle.look = Sentence"},
        {"desc : Label", "desc.fit = Sentence"},
        {"cost : Label", "cost.align = Right"},
        {"okButton : Button;okButtonText : Label", "okButton.hasCaption = false"},
        {"goldIcon : Image", "goldIcon.picture = icon/gold"},
        {"mail : Button;mailNoti", "mailNoti.picture = ui/dot"},
        {"list : ScrollView", "list.look = panel"},
        {"list : ScrollView;  row x2;    title : Label;    take : Button", "row[1]/take.look = button_leaf"},
        {"list : ScrollView;  row x2;    title : Label;    kick : Button", "row[1]/kick.look = button_berry"},
        {"gems : SaysItsRole;  role = 2;  number : Label", "number.look = Number"},
        {"life : Gauge;  size = 300 30;  amount : Label", "amount.look = Number"},
        {"group : SaysItsRole;  size = 400 50;  role = 0;  a : Button;  b : Button", "a.look = side_off"},
        {"list : CellList;  emptyText = No post", "list.gap = 10"},
        {"list : ScrollView;  row x2;    title : Label;    exit : Button", "closeButton.look = round_berry"},
    };
    for (const auto& [lines, expected] : cases) {
        Open(lines);
        // Drive reports a condition that doesn't hold by throwing, so the absence of an exception
        // is the whole check.
        EXPECT_NO_THROW(Do("expect " + expected)) << lines;
    }
}

// Several cases come in pairs on either side of a limit. Six tabs stand above a list but seven go
// to its left, and fourteen slots break after the seventh. Rows with a count lie side by side as
// tiles, while rows with a title lie below each other. A group 400 by 50 sets its buttons side by
// side, one 190 by 400 stacks them.
TEST_F(AutoLayoutTest, PutsThingsInTheirOrder) {
    enum Relation { Above, LeftOf, On };
    const struct {
        std::string lines, one;
        Relation relation;
        std::string other;
    } cases[] = {
        {"buy : Button;later : Button", "later", LeftOf, "buy"},
        {"cost : Label;sound : Toggle", "sound", Above, "cost"},
        {"sound : Toggle;life : Gauge", "life", Above, "sound"},
        {"life : Gauge;mainImage : Image", "mainImage", Above, "life"},
        {"plus : Button;amount : Label;minus : Button", "minus", LeftOf, "amount"},
        {Many(6, "fact", " : Label"), "fact2", LeftOf, "fact3"},
        {"list : ScrollView;slot : Image x3;cost : Label", "cost", Above, "slot[0]"},
        {"list : ScrollView;slot : Image x3", "slot[2]", Above, "list"},
        {"list : ScrollView;cost : Label;sort : DropDown", "sort", LeftOf, "cost"},
        {"list : ScrollView;" + Many(5, "fact", " : Label"), "fact4", LeftOf, "list"},
        {"mine : ScrollView;theirs : ScrollView", "mine", LeftOf, "theirs"},
        {"slot : Image x14", "slot[6]", Above, "slot[7]"},
        {"list : ScrollView;tabs : Button x6", "tabs[5]", Above, "list"},
        {"list : ScrollView;tabs : Button x7", "tabs[6]", LeftOf, "list"},
        {"gems : SaysItsRole;  role = 2", "gems", Above, "window"},
        {"buy : Button;  price : Label", "price", On, "buy"},
        {"okButtonText : Label;okButton : Button", "okButtonText", On, "okButton"},
        {"slot : Image x3;lock x3", "lock[1]", On, "slot[1]"},
        {"box;  size = 300 200;  buy : Button", "buy", On, "box"},
        {"list : ScrollView;  item x2;    icon : Image;    count : Label", "item[0]", LeftOf, "item[1]"},
        {"list : ScrollView;  item x2;    icon : Image;    title : Label", "item[0]", Above, "item[1]"},
        {"list : ScrollView;emptyText : Label", "emptyText", On, "list"},
        {"list : ScrollView;emptyMessage : Label", "emptyMessage", On, "list"},
        {"list : ScrollView;hideEmpty : Toggle", "hideEmpty", Above, "list"},
        {"list : ScrollView;sound : SaysItsRole;  role = 3", "sound", Above, "list"},
        {"group : SaysItsRole;  size = 400 50;  role = 0;  a : Button;  b : Button", "a", LeftOf, "b"},
        {"group : SaysItsRole;  size = 190 400;  role = 0;  a : Button;  b : Button", "a", Above, "b"},
    };
    for (const auto& [lines, name, relation, otherName] : cases) {
        Open(lines);
        const Rect one = At(name), other = At(otherName);
        // Without this an empty place, say at 0 0, could pass as above or left of something though
        // nothing is shown.
        ASSERT_FALSE(one.IsEmpty() || other.IsEmpty()) << lines;
        // Touching edges pass, as the near edge may equal the far one. On is looser than the other
        // two: it asks just for the centre, so a caption may stick out of its button.
        if (relation == Above) EXPECT_LE(one.y + one.height, other.y) << lines;
        if (relation == LeftOf) EXPECT_LE(one.x + one.width, other.x) << lines;
        if (relation == On) EXPECT_TRUE(other.Contains(one.Center())) << lines;
    }
}

// Things that lack room get folded away, which leaves them active but unseen. The cases put icons,
// texts and toggles where room is short or already spoken for; the last packs twelve things into
// one box of 1000 by 500 and asks for the help button among them.
TEST_F(AutoLayoutTest, FindsRoomForWhatLiesInOtherThingsOrBelongsToThem) {
    const std::string cases[][2] = {
        {"buy : Button;  costIcon : Image;  costText : Label", "costIcon"},
        {"gems : SaysItsRole;  role = 2;  gemIcon : Image;  gemText : Label", "gemIcon"},
        {"tabs : Button x2;  kindIcon : Image;    picture = icon/egg;  kindText : Label", "tabs[0]/kindIcon"},
        {"list : ScrollView;  row x2;    prizeIcon : Image;    prizeText : Label", "row[0]/prizeIcon"},
        {"minus : Button;amountIcon : Image;amountText : Label;plus : Button", "amountIcon"},
        {"list : ScrollView;  life : Gauge x2;    amount : Label", "life[0]/amount"},
        {"sound : SaysItsRole;  role = 3;  toggle : Toggle;  nameText : Label", "toggle"},
        {"rank : SaysItsRole;  role = 3;  star : Image x5", "star[4]"},
        {"box;  size = 1000 500;  list : ScrollView;  help : Button;  whatever : Button;" +
             Many(4, "  do", " : Button") + "  odd : Button;" + Many(4, "  fact", " : Label"),
         "help"},
    };
    for (const auto& [lines, path] : cases) {
        Open(lines);
        // An object may have no Staging at all, which counts as not folded; its place must still
        // not be empty.
        const Ref<Staging> staging = ShownAt(path)->GetComponent<Staging>();
        EXPECT_FALSE((staging && staging->isFolded) || At(path).IsEmpty()) << lines;
    }
}

// In a crowd of five buttons the price takes the place of the caption. Hiding the price has to
// bring the caption back within a frame, or the button would be left blank.
TEST_F(AutoLayoutTest, AButtonWhosePriceGoesSaysItsNameAgain) {
    Open(Many(4, "do", " : Button") + "again : Button;  costText : Label");
    EXPECT_FALSE(The<Button>("again").hasCaption);
    ShownAt("costText")->SetActive(false);
    Step();
    EXPECT_TRUE(The<Button>("again").hasCaption);
}

TEST_F(AutoLayoutTest, NoComponentOfTheEngineGivesAWindowItsTitle) {
    std::vector<std::string> asked;
    // Notes each name and answers with an empty caption. The lambda holds a reference to the local
    // vector, and captionSource outlives the test, hence the reset in the last line.
    AutoLayout::captionSource = [&](std::string_view name) { return asked.emplace_back(name), ""; };
    // Forty toggles are more than the window can show, so the layout has to add objects of its own
    // for scrolling. The names of those must not be asked for, nor that of CanvasGroup, which
    // comes first among the window's components.
    Open(Many(40, "option", " : Toggle"), "CanvasGroup, AutoLayout");
    ArrangeNow(*window);
    EXPECT_THAT(asked, testing::Contains("window"));
    EXPECT_THAT(asked, testing::Each(testing::AnyOf("window", "closeButton", testing::StartsWith("option"))));
    AutoLayout::captionSource = nullptr;
}

// Hiding buy makes the layout dress the rest again: sell moves up to the main button's honey. The
// look that code gave to keep differs from what the layout had set, and must survive this second
// round.
TEST_F(AutoLayoutTest, KeepsWhatIsPlacedByHandAndWhatCodeHasSet) {
    Open("logo : Image;  offset = 10 20;  size = 50 60;buy : Button;sell : Button;keep : Button");
    The<Button>("keep").look = "button_sky";
    ShownAt("buy")->SetActive(false);
    Step();
    EXPECT_EQ(ShownAt("logo")->GetLayout(), (Layout{.offset{10, 20}, .size{50, 60}}));
    EXPECT_EQ(The<Button>("sell").look, "button_honey");
    EXPECT_EQ(The<Button>("keep").look, "button_sky");
}

TEST_F(AutoLayoutTest, FindsAnIconThatHasComeSinceItFirstMetTheName) {
    Open("hazelnut : Image");
    EXPECT_EQ(The<Image>("hazelnut").picture, "");
    // The first window has already looked for this icon in vain. The failure must not be
    // remembered for good, since content can arrive while the game runs.
    Content::Put("pictures/icon/hazelnut.svg", R"(<svg width="8" height="8"></svg>)");
    Open("hazelnut : Image");
    EXPECT_EQ(The<Image>("hazelnut").picture, "icon/hazelnut");
}

TEST_F(AutoLayoutTest, AsksTheGameForCaptions) {
    // The answer is used as the caption as it is; an empty one, as for sell, leaves the caption
    // empty.
    AutoLayout::captionSource = [](std::string_view name) { return name == "buy" ? "Kaufen" : ""; };
    Open("buy : Button;sell : Button");
    EXPECT_EQ(The<Button>("buy").caption, "Kaufen");
    EXPECT_EQ(The<Button>("sell").caption, "");
}

TEST_F(AutoLayoutTest, ItsVeilKeepsTouchesFromTheFirstFrameUntilItCloses) {
    int behind = 0;
    // The button lies in the corner beside the centred window, so a tap at 5 5 reaches it unless
    // the veil is in between.
    Put<Button>("behind", {0, 0, 60, 60})->onClick.Add(canvas, [&] { ++behind; });
    Open("buy : Button");
    // Starts the opening again and taps with no frame in between, since the veil must hold from
    // the start and not from the end of the motion.
    layout->Open();
    Tap({5, 5});
    EXPECT_EQ(behind, 0);
    layout->hasVeil = false;
    Tap({5, 5});
    EXPECT_EQ(behind, 1);
    layout->hasVeil = true;
    // The closing has just begun and the window is still to be seen, yet the veil lets touches
    // through at once. The count goes on from the 1 above.
    layout->Close();
    Tap({5, 5});
    EXPECT_EQ(behind, 2);
}

TEST_F(AutoLayoutTest, WhatIsHiddenOrDestroyedAtOnceFadesAwayInItsPlace) {
    Put<Image>("ground", {0, 0, 1280, 720})->picture = "fx/plain";
    Step();
    const Pixels empty = Draw::Read();
    for (const bool isDestroyed : {false, true}) {
        Open("buy : Button");
        const Rgba open = MiddleOf(Draw::Read());
        // Neither way calls Close, so the layout itself has to keep the picture on the screen
        // after its object is hidden or gone.
        isDestroyed ? Destroy(window) : window->SetActive(false);
        Step();
        // The fade starts from the full picture, so the first frame must not jump. After 0.1
        // seconds the middle lies between open and empty, and after 0.2 the whole screen, not just
        // the middle, equals the bare ground.
        EXPECT_EQ(MiddleOf(Draw::Read()), open);
        Advance(0.1);
        EXPECT_NE(MiddleOf(Draw::Read()), open);
        EXPECT_NE(MiddleOf(Draw::Read()), MiddleOf(empty));
        Advance(0.1);
        EXPECT_EQ(Draw::Read(), empty);
    }
}

TEST_F(AutoLayoutTest, WhoAwaitsTheClosingMayOpenItAgain) {
    Open("buy : Button");
    bool wasHidden = false;
    // The routine runs on the canvas, which stays active, and not on the window that is switched
    // off while it waits.
    canvas->GetComponent<Canvas>()->StartRoutine([&]() -> Routine {
        co_await layout->Close();
        wasHidden = !window->IsActive();
        window->SetActive(true);
    });
    // Covers the closing and the new opening. A scale of 1 and a click that arrives show that
    // nothing of the closing is left behind.
    Advance(0.6);
    EXPECT_TRUE(wasHidden);
    EXPECT_EQ(window->Scale().x, 1);
    EXPECT_NO_THROW(Do("click buy"));
}

TEST_F(AutoLayoutTest, TheMadeCloseButtonAsksItsOwnWindowOnly) {
    Open("popSure hidden;  yes : Button;buy : Button", "AutoLayout, RefusesToClose");
    const Ref<GameObject> inner = window->Find("popSure");
    // Once shown, popSure is arranged as a window in its own right, centred and with its own
    // closeButton. It also keeps the outer window's button from being clicked while it is open.
    inner->SetActive(true);
    Advance(0.4);
    EXPECT_EQ(At("popSure").Center().x, 640);
    EXPECT_THROW(Do("click window/closeButton"), DriveError);
    Do("click popSure/closeButton");
    Advance(0.2);
    EXPECT_FALSE(inner->IsActive());
    Do("click window/closeButton");
    Advance(0.2);
    // Exactly 1 proves both halves: the inner button didn't reach the outer Close, and the outer
    // one did.
    EXPECT_EQ(The<RefusesToClose>("window").asked, 1);
}

TEST_F(AutoLayoutTest, RowsScrollUnderAFooterThatStays) {
    Open(Many(40, "option", " : Toggle") + "save : Button");
    const Rect footer = At("save");
    EXPECT_THROW(Do("click option39"), DriveError);
    // The drag begins on a toggle. It has to count as scrolling and not as a click, which is why
    // option9 is checked to be off below.
    Do("drag option9 0 2000");
    Advance(1);
    // The two ends have changed places: option39, out of reach before, can be clicked, and option0
    // no longer can.
    Do("click option39");
    EXPECT_TRUE(The<Toggle>("option39").IsOn());
    EXPECT_FALSE(The<Toggle>("option9").IsOn());
    EXPECT_EQ(At("save"), footer);
    EXPECT_THROW(Do("click option0"), DriveError);
}

TEST_F(AutoLayoutTest, ContainersOfACrowdedWindowBecomeTabs) {
    // Each container of 31 toggles becomes a page with a tab named after it, so display is opened
    // through displayTab.
    Open("sound;" + Many(31, "  a", " : Toggle") + "display;" + Many(31, "  b", " : Toggle"));
    EXPECT_THROW(Do("click b0"), DriveError);
    Do("click displayTab");
    Do("click b0");
    EXPECT_THROW(Do("click a0"), DriveError);
    // The page in the background is merely put out of sight. Its objects stay active, so
    // components on them are not switched off by a change of tab.
    EXPECT_TRUE(ShownAt("a0")->IsActiveInHierarchy());
}

TEST_F(AutoLayoutTest, APageThatWasHiddenTakesThePlaceOfItsSibling) {
    Open("firstPage;  a : Toggle;secondPage hidden;  b : Toggle");
    const Rect place = At("a");
    // The test leaves firstPage active. The layout has to put it aside while secondPage shows and
    // bring it back afterwards, as the click on a proves.
    window->Find("secondPage")->SetActive(true);
    Step();
    EXPECT_EQ(At("b"), place);
    Do("click b");
    window->Find("secondPage")->SetActive(false);
    Step();
    Do("click a");
}

TEST_F(AutoLayoutTest, TabsFollowTheirGroup) {
    Open("group : SaysItsRole;  role = 0;  chosen = 0;  element x3;    button : Button;    nameText : Label");
    // A plain field tells nobody of its change, so the layout must ask for ChosenTab again in the
    // next frame.
    The<SaysItsRole>("group").chosen = 2;
    Step();
    EXPECT_EQ(The<Button>("element[0]/button").look, "side_off");
    EXPECT_EQ(The<Button>("element[2]/button").look, "side_on");
}

TEST_F(AutoLayoutTest, LinesKeepTheirColumnsAndTheLastIsCutInItsMiddle) {
    Open("list : CellList;  row hidden;    icon : Image;    title : Label;    time : Label;    take : Button");
    CellList& list = The<CellList>("list");
    // The second cell lacks its icon and its button. If cells were arranged one by one, title and
    // time would slide into the gaps and the columns would no longer line up.
    list.Show(list.Object().Find("row"), 1000, [](GameObject& cell, int32_t index) {
        cell.Find("icon")->SetActive(index != 1);
        cell.Find("take")->SetActive(index != 1);
    });
    Advance(0.6);
    for (const char* column : {"title", "time"})
        EXPECT_EQ(Seen(*list.CellOf(0)->Find(column)).x, Seen(*list.CellOf(1)->Find(column)).x);
    // Finds the last cell that exists: CellOf gives nothing for an index that has none, and just a
    // few of the 1000 are made.
    int32_t last = 0;
    while (list.CellOf(last + 1)) ++last;
    const Rect cell = Seen(*list.CellOf(last));
    // Between 35 and 65 percent of the last cell must show, so that a cut line hints that the list
    // goes on.
    EXPECT_NEAR(Intersection(cell, At("list")).height / cell.height, 0.5, 0.15);
}

TEST_F(AutoLayoutTest, WithReducedEffectsWindowCellsAndButtonsOnlyFade) {
    Application::Settings().qualityLevel = 0;
    Open("list : CellList;  row hidden;    title : Label;okButton : Button");
    CellList& list = The<CellList>("list");
    list.Show(list.Object().Find("row"), 3, {});
    Advance(0.6);
    const Rect cell = Seen(*list.CellOf(0));
    const Pixels atRest = Draw::Read();

    // Hidden and shown again within one frame, so the opening starts anew. Two frames later the
    // cell is in its final place, while the pixels still differ: it fades without moving.
    window->SetActive(false);
    window->SetActive(true);
    Step(2);
    EXPECT_EQ(Seen(*list.CellOf(0)), cell);
    EXPECT_FALSE(Draw::Read() == atRest);
    Advance(0.6);

    for (const char* button : {"okButton", "closeButton"}) {
        Press(At(button).Center());
        EXPECT_FALSE(Draw::Read() == atRest) << button;
        // Lifts the finger away from the button, so nothing is clicked and the window stays. The
        // pixels must be back at rest at once, with no motion running on.
        Lift({0, 0});
        EXPECT_TRUE(Draw::Read() == atRest) << button;
    }
}

TEST_F(AutoLayoutTest, ASteadyFrameArrangesAndAllocatesNothing) {
    Open("tabs : Button x3;list : ScrollView;  row x9;    title : Label;    take : Button;" +
         Many(20, "fact", " : Label"));
    const uint32_t revision = window->Revision();
    // Ten frames in which nothing changes must leave the heap alone, and the equal revision shows
    // that nothing in the window was rewritten either.
    EXPECT_EQ(CountAllocations([&] { Step(10); }), 0);
    EXPECT_EQ(window->Revision(), revision);
}

}  // namespace
