#pragma once

#include <algorithm>
#include <deque>

#include "engine/layout/LayoutRole.h"
#include "engine/layout/Naming.h"
#include "engine/layout/Trimming.h"

class LayoutPane;

namespace detail::layout {

/// What an object is to the layout.
// clang-format off
enum class Kind : uint8_t {
    Nothing, Pane, Popup, Mark, Container,
    Close, Minus, Plus, SideButton, Action,  // buttons
    Title, Sentence, Fact,                   // texts
    MainPicture, Picture, Tile, Line, Counter,
    Control, Gauge, Block,                   // a block is arranged by a Stack of its own
    Tabs, List, Elements,
};
// clang-format on

struct Part;
using Parts = std::vector<Part*>;

/// One object, for the time of one arrangement.
struct Part {
    GameObject& object;
    const Naming& naming;
    Part* parent = nullptr;
    size_t index = 0;  // in the order of drawing

    // What it is
    Kind kind = Kind::Nothing;
    Widget* widget = nullptr;       // the one that tells most; a figure has none
    Component* ownClass = nullptr;  // its first that is none of the engine's widgets and groups
    HasLayoutRole* role = nullptr;
    Parts children;
    Parts guests;           // siblings that belong to it by their names: a button's text, a fact's icon
    Part* host = nullptr;   // whose guest it is
    bool isShown = true;    // it and all above it, up to the top
    bool isByHand = false;  // its place is not the layout's to choose
    bool hasLayout = false, hasStack = false, isFigure = false, isTouched = false;
    bool isTwin = false;       // a sibling has its name
    bool beganHidden = false;  // a page that the layout has seen hidden

    // What becomes of it
    std::optional<Rect> place;   // in the top's rectangle, y down, unscrolled; without one it is folded away
    LayoutPane* pane = nullptr;  // that moves it, or something above it
    bool isMember = false;       // of that pane itself
    bool isWhole = false;        // a tile, line, tab or button: the marks in it are its own
    bool isPagedAway = false;
    bool hasGround = false;  // its ornaments lie below its own widget
    Part* liftedOver = nullptr;
    int32_t level = 0;
    std::vector<Ornament> ornaments;

    template <class T> T* As() const { return widget ? widget->As<T>() : nullptr; }
    bool IsButton() const { return kind >= Kind::Close && kind <= Kind::Action; }
    bool IsText() const { return kind >= Kind::Title && kind <= Kind::Fact; }
    bool IsPicture() const { return kind == Kind::MainPicture || kind == Kind::Picture; }
    bool IsList() const { return kind == Kind::List || kind == Kind::Elements; }
    /// All that is seen in it has a place.
    bool IsMadeByHand() const {
        return std::ranges::any_of(children, &Part::isByHand) &&
               std::ranges::all_of(children, [](const Part* one) { return one->isByHand || one->kind <= Kind::Mark; });
    }
    bool IsPage() const { return kind == Kind::Container && !isTwin && naming.EndsWith(Word::Page); }
    /// It is not to be seen: its page is not the chosen one, or there was no room for it.
    bool IsFolded() const;
    /// Something that the layout has to find room for, when it is shown.
    bool TakesRoom() const { return kind >= Kind::Container && !isByHand && !host; }
};

/// The first stage: what each object at and below a top is. It changes nothing.
class Survey {
public:
    explicit Survey(GameObject& top);

    Part& Top() { return _parts.front(); }
    /// Those above first.
    std::deque<Part>& All() { return _parts; }
    /// For an object that the layout has made since.
    Part& Add(GameObject& object, Part* parent);

private:
    std::deque<Part> _parts;
};

/// What lies in a part, through its containers and with its guests; hidden things too.
Parts ContentOf(const Part& part);
/// ContentOf, after the icons that belong to its facts.
Parts ContentWithIcons(const Part& part);
/// A picture and little else.
bool IsTileLike(const Part& part);
/// What lies in it, and itself.
bool Holds(const Part& part, bool (Part::*isWanted)() const);

/// Takes those that are wanted out of the parts.
Parts Extract(Parts& parts, auto isWanted, size_t most = SIZE_MAX) {
    Parts taken;
    std::erase_if(parts,
                  [&](Part* part) { return taken.size() < most && isWanted(part) && (taken.push_back(part), true); });
    return taken;
}

/// The first of them, or null.
Part* ExtractOne(Parts& parts, auto isWanted) {
    const Parts taken = Extract(parts, isWanted, 1);
    return taken.empty() ? nullptr : taken[0];
}

}  // namespace detail::layout
