/*
 * Reads a tree of objects into parts and gives each a kind, which decides how the layout treats
 * it. Add goes down the tree: it reads an object's components, tries the closed rules, and if none
 * fits surveys the children, relates them to one another and only then tries the open rules. These
 * ask about content, so kinds are settled from the leaves upwards. ContentOf and the helpers built
 * on it give a flat view of a part, seen through its containers.
 */
#include <algorithm>

#include "engine/canvas/CoversScreen.h"
#include "engine/draw/Drawable.h"
#include "engine/layout/AutoLayout.h"
#include "engine/layout/Pane.h"
#include "engine/layout/Part.h"
#include "engine/widgets/Button.h"
#include "engine/widgets/CellList.h"
#include "engine/widgets/Gauge.h"
#include "engine/widgets/Image.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/Stack.h"

namespace detail::layout {

namespace {

constexpr size_t kMostInMark = 2, kMostInButton = 4;

/// Of several widgets on one object, the one with the highest rank tells what it is; 0 never does.
int RankOf(Widget& widget) {
    if (widget.As<LayoutTrimming>() || widget.As<AutoLayout>() || widget.As<TouchArea>() || widget.As<Mask>()) return 0;
    if (widget.As<Image>() || widget.As<RawImage>()) return 1;
    if (widget.As<Label>()) return 2;
    return widget.As<ScrollView>() ? 4 : 3;
}

void ReadComponents(Part& part) {
    int rank = 0;
    for (const auto& component : part.object.OwnedComponents()) {
        HasLayoutRole* role = component->As<HasLayoutRole>();
        // The role with the lowest value wins, and among equal ones the first component.
        if (role && (!part.role || role->RoleInLayout() < part.role->RoleInLayout())) part.role = role;
        if (Widget* widget = component->As<Widget>()) {
            part.hasLayout |= widget->As<AutoLayout>() != nullptr;
            // The comparison is strict, so of two widgets of equal rank the first stays, and
            // widgets of rank 0 leave part.widget null.
            if (const int its = RankOf(*widget); its > rank) rank = its, part.widget = widget;
        } else if (component->As<Stack>()) {
            part.hasStack = true;
        } else if (component->As<CoversScreen>()) {
            part.isByHand = true;  // which its object says only later
        } else if (component->As<Drawable>()) {
            part.isFigure = true;
        } else if (!component->As<Staging>() && !component->As<CanvasGroup>() && !component->As<LayoutPaneDrags>()) {
            // What reaches this branch is a component of none of the types above. The first gives
            // ownClass, but a pointer hook on any of them makes the part touched.
            if (!part.ownClass) part.ownClass = component.get();
            part.isTouched |= component->Class().HasPointerHook();
        }
    }
}

bool Says(const Part& part, LayoutRole role) { return part.role && part.role->RoleInLayout() == role; }
bool IsImage(const Part& part) { return part.As<Image>() || part.As<RawImage>(); }
bool HasChildren(const Part& part) { return part.object.ChildCount() > 0; }
bool IsPlain(const Part& part) { return !part.widget || IsImage(part); }

bool HasContent(const Part& part) {
    // Rests on the order in which Kind is declared: Popup and what follows it count as content.
    // Moving an enumerator across Popup changes which parts become containers, lines or pictures.
    return std::ranges::any_of(part.children, [](const Part* child) { return child->kind >= Kind::Popup; });
}

/// Or pictures.
bool HoldsOnlyWords(const Part& part, size_t most) {
    const Parts content = ContentOf(part);
    // Empty content passes too, so a bare button can become an Action.
    return content.size() <= most &&
           std::ranges::all_of(content, [](const Part* one) { return one->IsText() || one->IsPicture(); });
}

bool IsMark(const Part& part) {
    const Naming& name = part.naming;
    if (!IsPlain(part) || !(name.EndsWith(Word::Noti) || name.EndsWith(Word::Lock) || name.EndsWith(Word::Select) ||
                            name.EndsWith(Word::Check)))
        return false;
    return HoldsOnlyWords(part, kMostInMark);
}

/// "Auto Setting" does something, "Setting" only leads somewhere.
bool IsAside(const Naming& name) {
    return name.EndsWith(Word::Side) || (name.EndsWith(Word::Setting) && name.words.find(' ') == name.words.npos);
}

bool IsMainPicture(const Part& part) {
    return (IsImage(part) || part.isFigure) && !HasContent(part) && part.naming.Has(Word::Main) &&
           !part.naming.Has(Word::Icon);
}

// A plain function pointer suffices because the lambdas of WHEN capture nothing, which also lets
// the tables be constexpr.
struct Rule {
    Kind kind;
    bool (*fits)(const Part& it);
};

#define WHEN(condition) [](const Part& it) -> bool { return condition; }

/// These need not know what lies below, and the layout does not look there.
constexpr Rule kClosedRules[] = {
    {Kind::Pane, WHEN(it.As<LayoutPane>())},
    {Kind::Popup, WHEN(it.hasLayout)},
    {Kind::Nothing, WHEN(Says(it, LayoutRole::Nothing))},
    {Kind::MainPicture, WHEN(Says(it, LayoutRole::Stage))},
    {Kind::Popup, WHEN(it.naming.BeginsWith(Word::Popup) && !it.widget && HasChildren(it))},
    {Kind::Nothing, WHEN(it.naming.Has(Word::Effect) && !it.widget && (it.isFigure || !HasChildren(it)))},
    {Kind::List, WHEN(it.As<CellList>())},
};

/// The first that fits counts.
constexpr Rule kRules[] = {
    {Kind::Tabs, WHEN(Says(it, LayoutRole::Tabs))},
    {Kind::Counter, WHEN(Says(it, LayoutRole::Counter))},
    {Kind::Control, WHEN(Says(it, LayoutRole::Control))},
    {Kind::Tile, WHEN(Says(it, LayoutRole::Tile))},
    {Kind::Line, WHEN(Says(it, LayoutRole::Line))},
    {Kind::Elements, WHEN(Says(it, LayoutRole::Elements))},
    {Kind::List, WHEN(it.As<ScrollView>())},
    {Kind::Block, WHEN(it.hasStack)},
    {Kind::Mark, WHEN(IsMark(it))},

    {Kind::Close, WHEN(it.As<Button>() && it.naming.EndsWith(Word::Close))},
    {Kind::Minus, WHEN(it.As<Button>() && it.naming.EndsWith(Word::Minus))},
    {Kind::Plus, WHEN(it.As<Button>() && it.naming.EndsWith(Word::Plus))},
    {Kind::SideButton, WHEN(it.As<Button>() && IsAside(it.naming))},
    {Kind::Tile, WHEN(it.As<Button>() && it.ownClass && IsTileLike(it))},
    {Kind::Action, WHEN(it.As<Button>() && HoldsOnlyWords(it, kMostInButton))},

    {Kind::Title, WHEN(it.As<Label>() && it.naming.EndsWith(Word::Title))},
    {Kind::Sentence, WHEN(it.As<Label>() && (it.naming.Has(Word::Sentence) || it.naming.words.empty()))},
    {Kind::Fact, WHEN(it.As<Label>())},

    {Kind::Gauge, WHEN(it.As<Gauge>())},
    {Kind::Control, WHEN(!IsPlain(it) && !it.As<Button>() && HoldsOnlyWords(it, kMostInButton))},
    {Kind::MainPicture, WHEN(IsMainPicture(it))},
    {Kind::Picture, WHEN((it.widget || it.isFigure) && !HasContent(it))},
    {Kind::Tile, WHEN((it.ownClass || it.widget || it.naming.Has(Word::Slot)) && IsTileLike(it))},
    {Kind::Line, WHEN((it.widget || it.isTouched) && HasContent(it) && !Holds(it, &Part::IsList))},
    {Kind::Container, WHEN(HasContent(it))},
    {Kind::Tile, WHEN(it.naming.EndsWith(Word::Slot))},
};

#undef WHEN

// The order of a table decides where several rules fit: a button whose name ends with Minus and
// that holds one label fits both Minus and Action, and becomes Minus. No fit means "look below"
// for the closed rules and Nothing for the open ones.
std::optional<Kind> FirstFitting(std::span<const Rule> rules, const Part& part) {
    const auto found = std::ranges::find_if(rules, [&](const Rule& rule) { return rule.fits(part); });
    return found != rules.end() ? std::optional(found->kind) : std::nullopt;
}

/// confirmButtonText belongs to confirmButton, costIcon to costText, and expText to expGauge.
bool BelongsTo(const Part& guest, const Part& host) {
    // A host that is itself a guest is refused here, and RelateSiblings passes over a guest that
    // has guests, so the relation stays one level deep.
    if (host.isByHand || host.host || host.naming.stem.empty()) return false;
    if (host.IsButton() && guest.object.name.starts_with(host.object.name)) return true;
    if (guest.naming.stem != host.naming.stem) return false;
    // With equal stems an Action takes either sort of guest, while a picture otherwise needs a
    // Fact and a text needs a Gauge.
    return host.kind == Kind::Action || host.kind == (guest.kind == Kind::Picture ? Kind::Fact : Kind::Gauge);
}

void RelateSiblings(const Parts& siblings) {
    Parts byName = siblings;
    // Equal names share one Naming, so sorting by its address puts them side by side and comparing
    // neighbours finds them all: of three in a row, the two comparisons mark all three.
    std::ranges::sort(byName, {}, [](const Part* part) { return &part->naming; });
    for (size_t i = 1; i < byName.size(); ++i) {
        if (&byName[i]->naming == &byName[i - 1]->naming) byName[i]->isTwin = byName[i - 1]->isTwin = true;
    }
    std::erase_if(byName, [](const Part* part) {
        return part->isTwin || !(part->IsButton() || part->kind == Kind::Fact || part->kind == Kind::Gauge);
    });
    // Addresses say nothing about position. Back in tree order, the earliest fitting sibling
    // becomes the host.
    std::ranges::sort(byName, {}, &Part::index);
    for (Part* guest : siblings) {
        if (guest->isTwin || guest->isByHand || !guest->guests.empty()) continue;
        if (!guest->IsText() && guest->kind != Kind::Picture) continue;
        const auto host =
            std::ranges::find_if(byName, [&](Part* one) { return one != guest && BelongsTo(*guest, *one); });
        if (host != byName.end()) (guest->host = *host)->guests.push_back(guest);
    }
}

void AddContent(const Part& part, Parts& content) {
    for (Part* child : part.children) {
        // Containers are opened, whereas a part of another kind is added whole and its children
        // stay out. Whether a part is shown is not asked here, so callers that care must check.
        if (child->kind == Kind::Container && child->TakesRoom()) {
            AddContent(*child, content);
        } else if (child->TakesRoom()) {
            content.push_back(child);
        }
    }
}

}  // namespace

bool Part::IsFolded() const {
    if (place || kind == Kind::Popup) return false;
    // These kinds show nothing of their own, so a missing place alone does not fold them; they
    // fold when paged away or when their parent is folded. Other kinds without a place are folded.
    const bool onlyHolds = kind == Kind::Nothing || kind == Kind::Container || (kind == Kind::Tabs && !widget);
    return isPagedAway || !onlyHolds || (parent && parent->IsFolded());
}

Survey::Survey(GameObject& top) { Add(top, nullptr); }

Part& Survey::Add(GameObject& object, Part* parent) {
    // Children and callers keep pointers to this part while the recursion adds more, so _parts
    // must not move its elements. The size before the insertion becomes the index: the top gets 0,
    // its first child 1, that child's first child 2.
    Part& part = _parts.emplace_back(object, Naming::Of(object.name), parent, _parts.size());
    if (parent) {
        parent->children.push_back(&part);
        part.isShown = parent->isShown && object.IsActive();
        // Set before ReadComponents, which may turn the flag on and would otherwise be
        // overwritten.
        part.isByHand = object.isPlacedByHand;
    }
    ReadComponents(part);
    // The top is exempt: with an AutoLayout of its own it would count as a Popup and nothing below
    // it would be surveyed.
    if (const std::optional<Kind> closed = parent ? FirstFitting(kClosedRules, part) : std::nullopt) {
        part.kind = *closed;
        return part;
    }
    // A Stack places its children itself, so they count as placed by hand. This has to be known
    // before RelateSiblings, which gives such parts neither host nor guests.
    for (const auto& child : object.OwnedChildren()) Add(*child, &part).isByHand |= part.hasStack;
    if (part.children.size() > 1) RelateSiblings(part.children);
    // Guests of this part are not known yet, as its parent relates it to its siblings only after
    // this returns. The rules therefore judge it by its children alone.
    part.kind = FirstFitting(kRules, part).value_or(Kind::Nothing);
    return part;
}

Parts ContentOf(const Part& part) {
    Parts content = part.guests;
    AddContent(part, content);
    return content;
}

Parts ContentWithIcons(const Part& part) {
    const Parts content = ContentOf(part);
    Parts all;
    for (const Part* one : content) {
        // Icons that were given to a shown Fact are put ahead of the content itself.
        if (one->kind == Kind::Fact && one->isShown) all.insert(all.end(), one->guests.begin(), one->guests.end());
    }
    all.insert(all.end(), content.begin(), content.end());
    return all;
}

bool IsTileLike(const Part& part) {
    // The part's own image counts as a picture. An image with two facts and a gauge gives 1, 2 and
    // 1 and passes; a third fact, or a sentence with a name, makes it fail.
    int pictures = IsImage(part), tiles = 0, texts = 0, others = 0;
    for (const Part* one : ContentOf(part)) {
        const bool isQuietButton = one->IsButton() && (one->naming.words.empty() || one->naming.EndsWith(Word::Choose));
        if (one->IsPicture()) {
            ++pictures;
        } else if (one->kind == Kind::Tile) {
            ++tiles;
        } else if (one->kind == Kind::Fact || (one->IsText() && one->naming.words.empty())) {
            ++texts;
        } else if (isQuietButton || one->kind == Kind::Gauge) {
            ++others;
        } else {
            return false;
        }
    }
    return pictures + tiles > 0 && tiles <= 1 && texts <= 2 && others <= 2;
}

bool Holds(const Part& part, bool (Part::*isWanted)() const) {
    // Asks the part itself and then its children at any depth, through kinds that ContentOf would
    // not open.
    return (part.*isWanted)() ||
           std::ranges::any_of(part.children, [&](const Part* child) { return Holds(*child, isWanted); });
}

}  // namespace detail::layout
