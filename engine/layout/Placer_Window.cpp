/*
 * Sizes a window to its contents, then places its frame parts and its body. PlaceWindow makes a
 * plan from the surveyed parts, derives the size, places title, close button and counters, and
 * hands the rest to PlaceBody, which PlaceInside also uses for an area within a window. PlaceBody
 * cuts footer, tabs and side panel off the room in turn, and Flow lays out what remains. Content
 * travels as bands, each a height with a function that places it, so that it can be measured
 * before anything is put. The plan changes on the way: WindowSizeFor may raise its size and
 * PlaceChrome may empty its side buttons.
 */
#include "engine/draw/IconFor.h"
#include "engine/draw/Text.h"
#include "engine/layout/AutoLayout.h"
#include "engine/layout/Dress.h"
#include "engine/layout/Pane.h"
#include "engine/layout/Placer.h"
#include "engine/widgets/Button.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/Toggle.h"

namespace detail::layout {

namespace {

// The fixed look and measures of one window size. The height is not among them, since
// WindowSizeFor works it out from the contents.
struct Frame {
    std::string_view surface;
    float width;
    Borders pad;
    float drop;  // below the screen's middle, which leaves room for the ribbon
};

/// By WindowSize.
constexpr Frame kFrames[] = {
    {"popup", 560, {28, 49, 28, 32}, 8},
    {"window", 880, {34, 52, 34, 35}, 8},
    {"window", 1200, {34, 53, 34, 35}, 17},
};

constexpr float kTallest = 630, kLeastContent = 100;
constexpr float kRibbonHeight = 66, kRibbonOverlap = 24, kShortestRibbon = 300, kRibbonEnds = 150;
constexpr float kCloseSize = 62, kCornerButtonSize = 56, kCornerInset = 18;
constexpr Vector2 kChip{144, 40};
constexpr float kWidestAction = 260;
constexpr float kTabHeight = 48, kTabWidth = 150, kSideTabWidth = 190, kSidePanelWidth = 330;
constexpr size_t kMostTabsOnTop = 6;
// Width kept free beside the content of a pane that scrolls.
constexpr float kThumbRoom = 20;
constexpr float kStageHeight = 218, kLowestStage = 120;

// The size is used directly as an index, so kFrames must hold a row for each WindowSize in the
// order of its values.
const Frame& FrameOf(const Plan& plan) { return kFrames[int(plan.size)]; }
// Six tabs still stand in a row on top; a seventh moves them all to a column at the side.
bool IsAtSide(const TabRow& row) { return row.tabs.size() > kMostTabsOnTop; }

/// That of its class, unless the object has a name of its own that says something.
std::string SubjectOf(const Part& top) {
    return top.naming.words.empty() && top.ownClass ? std::string(top.ownClass->Class().Name()) : top.object.name;
}

/// One in a list is its row's.
bool ClosesWindow(const Part& part) {
    // The walk starts at the parent and goes up to the top, so a list at any depth above the part
    // rules it out.
    for (const Part* above = part.parent; above; above = above->parent) {
        if (above->IsList()) return false;
    }
    return part.kind == Kind::Close;
}

void MakeCloseButton(Survey& survey, bool isWanted) {
    Part& top = survey.Top();
    for (Part* part : ContentOf(top)) {
        // This can hide a close button but not bring back one that is already hidden.
        if (part->As<LayoutCloseButton>()) part->isShown &= isWanted;
    }
    // One closing part anywhere outside the lists is enough, and no second button is made.
    if (!isWanted || std::ranges::any_of(survey.All(), ClosesWindow)) return;
    const Ref<GameObject> object = GameObject::Create("closeButton", top.object);
    object->layer = top.object.layer;
    object->AddComponent<LayoutCloseButton>();
    survey.Add(*object, &top);
}

}  // namespace

Chrome Placer::PlaceWindow(Rect screen, bool hasCloseButton) {
    Part& top = _survey.Top();
    // Comes before the plan is made, so that the plan can take in a button added here.
    MakeCloseButton(_survey, hasCloseButton);
    _subjectIcon = FirstIconFor(SubjectOf(top));
    Plan plan(top, Setting::Window, _memory.page);

    // A window placed by hand keeps its size and place. WindowSizeFor is then not called, so the
    // plan's size stays as it was planned.
    if (!top.object.isPlacedByHand)
        SetPlaceInParent(top.object, Around(screen.Center() + Vector2{0, FrameOf(plan).drop}, WindowSizeFor(plan)));
    const Rect inParent = PlaceInParent(top.object);
    // From here on, places are counted from the window's own corner, not its parent's.
    top.place = Rect{0, 0, inParent.width, inParent.height};

    // The screen is moved into the window's coordinates. If the window starts 200 to the right of
    // the screen's edge, the screen's x becomes -200, which lets the counters stand outside the
    // window.
    const Chrome chrome =
        PlaceChrome(plan, {screen.x - inParent.x, screen.y - inParent.y, screen.width, screen.height});
    PlaceBody(top, plan, FrameOf(plan).pad.Inside(*top.place));
    Finish();
    for (Part* part : top.children) {
        if (part->As<LayoutCloseButton>()) Staging::Of(part->object).isFolded = !hasCloseButton;
    }
    return chrome;
}

// A window with tabs is as tall as can be, so that they stay under the finger. So is one whose room is shared by hand.
Vector2 Placer::WindowSizeFor(Plan& plan) {
    const bool isSharedByHand =
        std::ranges::any_of(_survey.Top().children, [](const Part* part) { return part->isByHand && part->IsList(); });
    // Changes the caller's plan as well, so the frame, its borders and the stage test in PlaceBody
    // follow the new size.
    if (isSharedByHand) plan.size = WindowSize::Full;
    const Frame& frame = FrameOf(plan);
    if (plan.size == WindowSize::Full || plan.HasTabs()) return {frame.width, kTallest};
    const float around = frame.pad.top + frame.pad.bottom + (plan.actions.empty() ? 0 : kFooterHeight + kGap);
    const float content = HeightOf(BandsOf(plan, frame.width - frame.pad.left - frame.pad.right, 0));
    // Main pictures call for a stage at any size. A medium window without them gets one if at
    // least 120 fits below the limit of 630. Either way the full 218 is asked for, and the limit
    // may take some of it back.
    const bool hasStage = !plan.mainPictures.empty() ||
                          (plan.size == WindowSize::Medium && around + content + kLowestStage + kGap <= kTallest);
    const float height = around + std::max(content + (hasStage ? kStageHeight + kGap : 0), kLeastContent);
    // Rounded up to an even number, 401 to 402, so that half the height is whole when the window
    // is centered.
    return {frame.width, std::min(std::ceil(height / 2) * 2, kTallest)};
}

Chrome Placer::PlaceChrome(Plan& plan, Rect screen) {
    const float width = _survey.Top().place->width;
    Chrome chrome{FrameOf(plan).surface};
    if (plan.title) DressText(*plan.title, TextUse::Ribbon);
    const Label* label = plan.title ? plan.title->As<Label>() : nullptr;
    // The title's own label wins if it has text. In all other cases the name of the window's
    // subject is drawn.
    if (!label || label->text.empty()) chrome.title = CaptionOf(SubjectOf(_survey.Top()));
    const float words = chrome.title.empty() && label ? label->WantedSize().x
                                                      : Text::Measure(chrome.title, TextStyle::Of(TextLook::Title)).x;
    // Words of 201 give 202 + 150 = 352, and words of 100 are raised from 250 to 300. A window 560
    // wide stops the ribbon at 460.
    const float length = std::min(std::max(std::ceil(words / 2) * 2 + kRibbonEnds, kShortestRibbon), width - 100);
    chrome.ribbon = {(width - length) / 2, -kRibbonOverlap, length, kRibbonHeight};
    if (plan.title) {
        Put(*plan.title, Surfaces::ShapeOf("ribbon").pad.Inside(chrome.ribbon));
        chrome.titleObject = plan.title->object;
    }

    if (plan.close)
        PlaceButton(*plan.close, Around({width - kCornerInset, kCornerInset}, {kCloseSize, kCloseSize}), "round_berry",
                    "close");
    if (plan.lists.empty() || plan.HasSidePanel()) {
        Vector2 middle{kCornerInset - 4, kCornerInset - 4};
        // The exchange empties the plan's list, so the body can't place these buttons a second
        // time. With lists and no side panel they stay in the plan.
        for (Part* button : std::exchange(plan.sideButtons, {})) {
            PlaceSideButton(*button, Around(middle, {kCornerButtonSize, kCornerButtonSize}));
            // The first button sits on the corner at (14, 14); the next ones go down the left edge
            // at (-4, 74), (-4, 134) and so on.
            middle = {-4, middle.y + kCornerButtonSize + 4};
        }
    }
    Rect chips{screen.x, screen.y + 4, screen.width - 24, kChip.y};
    // Keeps just the width that the counters need, at the right end of the strip along the
    // screen's top.
    chips = CutRight(chips, LengthOf(plan.counters.size(), kChip.x, kSmallGap));
    for (Part* counter : plan.counters) PlaceCounter(*counter, CutLeft(chips, kChip.x, kSmallGap), true);
    return chrome;
}

void Placer::PlaceInside(Part& host) {
    // The host must already have its place. An area gets no title or counters, and the setting
    // also rules out a stage that is there for adornment alone.
    Plan plan(host, Setting::Area);
    PlaceBody(host, plan, *host.place);
}

void Placer::PlaceBody(Part& host, Plan& plan, Rect room) {
    // The order of the cuts shapes the window: the footer runs along the full width, tabs take
    // their part above it, and the side panel stands beside what is left.
    if (!plan.actions.empty()) PlaceFooter(plan.actions, CutBottom(room, kFooterHeight, kGap));
    room = PlaceTabs(host, plan, room);
    const bool turns = plan.HasTabs();
    if (plan.HasSidePanel()) {
        const Rect side = CutLeft(room, std::min(kSidePanelWidth, room.width / 2), kColumnGap);
        Flow(host, "sidePanel", side, turns, [&](float width) { return BandsOfSidePanel(plan, width); });
    }
    Flow(host, "rows", room, turns, [&](float width) {
        if (!plan.lists.empty()) return BandsAboveLists(plan, width);
        // The bands are first measured without a stage, to learn how much height it could have.
        const float spare = room.height - HeightOf(BandsOf(plan, width, 0)) - kGap;
        const bool isAdorned = plan.setting == Setting::Window && plan.size != WindowSize::Small && !plan.HasTabs();
        if (plan.mainPictures.empty() && !(isAdorned && spare >= kLowestStage)) return BandsOf(plan, width, 0);
        // Main pictures get at least 120, or the room's height if that is less, even if the rows
        // then have to scroll.
        return BandsOf(plan, width, std::max(spare, std::min(kLowestStage, room.height)));
    });
}

/// Gives the room that is left.
Rect Placer::PlaceTabs(Part& host, const Plan& plan, Rect room) {
    if (!plan.pages.empty()) PlacePageTabs(host, plan, CutLeft(room, kSideTabWidth, kColumnGap));
    Bands atSide;
    // All rows with too many tabs share one column, one below the other.
    for (const TabRow& row : plan.tabRows) {
        if (IsAtSide(row)) AddTabs(atSide, row);
    }
    if (!atSide.empty())
        Flow(host, "sideTabs", CutLeft(room, kSideTabWidth, kColumnGap), false, [&](float) { return atSide; });

    // Runs after the columns are cut off, so these rows span only the width beside them.
    for (const TabRow& row : plan.tabRows) {
        if (!IsAtSide(row)) PlaceTabsAcross(row, CutTop(room, kTabHeight, kSmallGap + 2), kTabWidth);
    }
    return room;
}

void Placer::PlaceTabsAcross(const TabRow& row, Rect strip, float widest) {
    const float width = std::min(ShareOf(strip.width, row.tabs.size(), kSmallGap), widest);
    for (size_t i = 0; i < row.tabs.size(); ++i) PlaceTab(row, i, CutLeft(strip, width, kSmallGap));
}

void Placer::AddTabs(Bands& bands, const TabRow& row) {
    // The row is held by reference, so it must outlive the bands until Lay has called them. The
    // index is copied, as it changes with each turn of the loop.
    for (size_t i = 0; i < row.tabs.size(); ++i)
        bands.push_back({kTabHeight, [this, &row, i](Rect place) { PlaceTab(row, i, place); }});
}

/// Along the longer side of a group that is placed by hand.
void Placer::PlaceTabsWithin(Part& group, const TabRow& row) {
    if (row.tabs.empty()) return;
    if (group.place->width >= group.place->height) return PlaceTabsAcross(row, *group.place, group.place->width);
    Bands bands;
    AddTabs(bands, row);
    Flow(group, "sideTabs", *group.place, false, [&](float) { return bands; });
}

void Placer::PlaceTab(const TabRow& row, size_t index, Rect place) {
    Part &tab = *row.tabs[index], &control = *ControlOf(tab);
    // Each placed tab leaves an entry in the memory, with the chosen state that this layout was
    // drawn for.
    WatchedTab& watched = _memory.tabs.emplace_back(control.As<Control>(), nullptr, int32_t(index));
    if (row.group) watched.group = Ref<Component>(dynamic_cast<Component*>(row.group)).As<HasLayoutRole>();
    const bool isChosen = watched.wasChosen = watched.IsChosen();

    Put(tab, place);
    tab.isWhole = true;
    const Scope scope(*this, tab);
    Put(control, place);
    DressButton(control, isChosen ? "side_on" : "side_off");
    Parts content = ContentWithIcons(tab);
    // If the control is a part of its own, its contents count as the tab's too. Hidden parts and
    // grounds are then dropped, so neither can serve as text or icon.
    if (&control != &tab) std::ranges::copy(ContentWithIcons(control), std::back_inserter(content));
    std::erase_if(content, [](const Part* one) { return !one->isShown || one->naming.Has(Word::Ground); });

    const auto text = std::ranges::find_if(content, &Part::IsText), icon = std::ranges::find_if(content, HasPicture);
    Rect room = Surfaces::ShapeOf("side_on").pad.Inside(place);
    // Beside a text the icon gets 30 at the left; without one it has the whole room.
    if (icon != content.end()) Put(**icon, text != content.end() ? CutLeft(room, 30, kSmallGap) : room);
    if (text != content.end()) Put(**text, room), DressTabText(**text, isChosen);
    for (Part* one : content) {
        if (one->index < control.index && !one->host) Lift(*one, tab, 1);
    }
    const bool isBare = text == content.end() && icon == content.end();
    // A bare tab has neither text nor icon. A button is told to show its own caption then, while
    // for a toggle the caption is drawn below.
    if (Button* button = control.As<Button>()) return void(Suggest(*button, &Button::hasCaption, isBare));
    Suggest(*control.As<Toggle>(), &Toggle::look, "side");
    const Scope onToggle(*this, control);
    if (isBare) Caption(CaptionOf(tab.object.name), room, isChosen ? TextLook::Button : TextLook::Value, Align::Center);
}

void Placer::PlacePageTabs(Part& host, const Plan& plan, Rect place) {
    const float height = LengthOf(plan.pages.size(), kTabHeight, kSmallGap);
    GameObject& pane = PaneOf(host, "pageTabs", place, height).object;
    // Places count from the pane's corner here. The tabs are narrower by 20 if they are higher
    // than the place and must scroll.
    Rect room{0, 0, place.width - (height > place.height ? kThumbRoom : 0), height};
    while (size_t(pane.ChildCount()) > plan.pages.size()) DestroyNow(pane.Child(pane.ChildCount() - 1));
    // The tabs of an earlier layout are used again. Surplus ones are destroyed from the end,
    // missing ones are made, and name, place, caption and look are set anew for all.
    for (size_t i = 0; i < plan.pages.size(); ++i) {
        if (size_t(pane.ChildCount()) == i) GameObject::Create("", pane)->AddComponent<LayoutPageButton>();
        GameObject& tab = *pane.Child(int32_t(i));
        tab.name = plan.pages[i]->object.name + "Tab";
        SetPlaceInParent(tab, CutTop(room, kTabHeight, kSmallGap));
        Button& button = *tab.GetComponent<Button>();
        button.caption = CaptionOf(plan.pages[i]->object.name);
        button.look = plan.pages[i]->isPagedAway ? "side_off" : "side_on";
    }
}

void Placer::PlaceFooter(const Parts& actions, Rect place) {
    const float width = std::min(ShareOf(place.width, actions.size(), kGap + 2), kWidestAction);
    Rect room = Centered(place, {LengthOf(actions.size(), width, kGap + 2), place.height});
    for (size_t i = 1; i <= actions.size(); ++i) {
        // The remainder moves the first action to the right end: three actions stand in the order
        // 1, 2, 0. The last place is also the one flagged to LookInFooter, and a single action
        // gets it.
        Part& action = *actions[i % actions.size()];
        PlaceButton(action, CutLeft(room, width, kGap + 2), LookInFooter(action, i == actions.size()));
    }
}

/// Lays bands into the room: within a pane, if they are too long for it or turn like a page.
void Placer::Flow(Part& host, const std::string& paneName, Rect room, bool turns,
                  const std::function<Bands(float)>& make) {
    // The function may be called twice, so it must give a full set of bands each time and place
    // nothing itself.
    Bands bands = make(room.width);
    const bool scrolls = HeightOf(bands) > room.height + 0.5f;
    if (bands.empty() || (!scrolls && !turns)) return Lay(bands, room);
    const float width = std::max(room.width - (scrolls ? kThumbRoom : 0), 0.f);
    // Made again because heights can depend on the width, which the thumb's room has just reduced.
    if (scrolls) bands = make(width);
    const float height = std::max(HeightOf(bands), room.height);
    // A height of 0 goes to a pane that is there just for turning, as its bands fit the room.
    Part& pane = PaneOf(host, paneName, room, scrolls ? height : 0);
    const Scope scope(*this, pane);
    Lay(bands, {room.x, room.y, width, height});
    if (turns && _memory.mustTurnPage) pane.pane->TurnPage();
}

float Placer::HeightOf(const Bands& bands) {
    // The gap after the last band doesn't count: two bands of 40 with gaps of 10 are 90 high.
    float height = bands.empty() ? 0 : -bands.back().gapAfter;
    for (const Band& band : bands) height += band.height + band.gapAfter;
    return height;
}

void Placer::Lay(const Bands& bands, Rect room) {
    // At least 1, so that the division below holds when no band grows.
    const auto growing = std::max(std::ranges::count_if(bands, &Band::grows), ptrdiff_t(1));
    // Growing bands share the spare height equally: 200 of room for 100 of bands gives two of them
    // 50 more each. Bands that are too long get nothing extra and keep their heights.
    const float more = std::max(room.height - HeightOf(bands), 0.f) / float(growing);
    for (const Band& band : bands) band.place(CutTop(room, band.height + (band.grows ? more : 0), band.gapAfter));
}

}  // namespace detail::layout
