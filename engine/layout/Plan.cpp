/*
 * Sorts the shown parts of a surveyed tree into a plan: title, buttons, lists, tab rows and
 * sections of rows, slots and lines. The constructor first decides whether named containers become
 * pages or sections, then walks the tree through TakeContent, which hands single parts to Take and
 * parts of one name to TakeTwins; Take comes back to TakeContent for containers. Afterwards
 * FindStepper and FindEmptyText pull single things out again, SettleButtons spreads the buttons,
 * and ChooseSize measures the result. Each step reads what earlier ones left behind, so their
 * order matters.
 */
#include "engine/layout/Plan.h"

#include <algorithm>

#include "engine/widgets/Button.h"
#include "engine/widgets/InputField.h"
#include "engine/widgets/Toggle.h"

namespace detail::layout {

namespace {

// These must be exceeded: 20 fields still get no sections, 21 may get them, and pages need at
// least 61.
constexpr size_t kMostWithoutSections = 20, kMostWithoutPages = 60;  // fields
constexpr size_t kLeastOfMedium = 5;                                 // rows and actions
constexpr size_t kMostInStrip = 4, kMostActions = 4, kMostSideButtons = 3, kMostCounters = 3, kMostTabsOfSmall = 3;

bool IsWanted(const Part* part) { return part->isShown && part->TakesRoom(); }

size_t CountFields(const Part& part) {
    size_t count = 0;
    for (const Part* child : part.children) {
        // A container counts as the sum of what it holds. Twins add nothing, nor does what lies in
        // them, so thirty tiles of one name do not push a window into sections.
        if (IsWanted(child) && !child->isTwin) count += child->kind == Kind::Container ? CountFields(*child) : 1;
    }
    return count;
}

/// The outermost that have a name and something to show. One that holds all others is none.
Parts NamedContainers(const Part& top) {
    Parts found;
    for (Part* child : top.children) {
        if (!IsWanted(child) || child->kind != Kind::Container || child->isTwin || CountFields(*child) == 0) continue;
        const Parts inner = child->naming.words.empty() ? NamedContainers(*child) : Parts{child};
        found.insert(found.end(), inner.begin(), inner.end());
    }
    // A lone container is replaced by those within it only if they are several: Body with Left and
    // Right gives these two, Body with a plain Left alone gives Body.
    if (found.size() != 1) return found;
    const Parts inner = NamedContainers(*found[0]);
    return inner.size() > 1 ? inner : found;
}

/// A page that began hidden lies over its sibling pages; of several such, the last.
bool IsCovered(const Part& part) {
    // Say A began shown, B and C began hidden, and B comes before C. With all three shown now, B
    // covers A, C covers B, and C stays. The parent must exist, which holds because Take is given
    // children only.
    return part.IsPage() && std::ranges::any_of(part.parent->children, [&](const Part* other) {
               return other != &part && other->IsPage() && IsWanted(other) && other->beganHidden &&
                      (!part.beganHidden || other->index > part.index);
           });
}

void AddTabs(Part& part, Parts& tabs) {
    for (Part* child : part.children) {
        if (!IsWanted(child)) continue;
        const Parts content = ContentOf(*child);
        const bool holdsSeveral = std::ranges::count_if(content, [](Part* one) { return ControlOf(*one); }) > 1;
        // A list, or a container with two or more controls below it, is a group within the group
        // and is opened. A container with a single control is itself the tab.
        if (child->IsList() || (child->kind == Kind::Container && holdsSeveral)) {
            AddTabs(*child, tabs);
        } else if (ControlOf(*child)) {
            tabs.push_back(child);
        }
    }
}

bool FitsSlot(const Part* part) {
    if (part->kind == Kind::Container) return IsTileLike(*part);
    return part->kind == Kind::Tile || part->IsPicture() || part->IsButton() || part->kind == Kind::Fact;
}

}  // namespace

Part* ControlOf(Part& tab) {
    if (tab.As<Button>() || tab.As<Toggle>()) return &tab;
    for (Part* one : ContentOf(tab)) {
        if (one->As<Button>() || one->As<Toggle>()) return one;
    }
    return nullptr;
}

TabRow TabsOf(Part& group) {
    TabRow row{.group = group.role};
    AddTabs(group, row.tabs);
    return row;
}

bool Section::IsEmpty() const {
    return sentences.empty() && pictures.empty() && gauges.empty() && rows.empty() && slots.empty() && lines.empty();
}

Plan::Plan(Part& top, Setting itsSetting, size_t page) : setting(itsSetting) {
    const size_t fields = CountFields(top);
    const Parts containers = fields > kMostWithoutSections ? NamedContainers(top) : Parts{};
    if (fields > kMostWithoutPages && containers.size() > 1 && setting == Setting::Window) {
        pages = containers;
        // An index past the end falls back to the last page: of 3 pages, 7 gives index 2. The
        // marks must be set before TakeContent runs, since Take skips what is paged away.
        for (Part* one : pages) one->isPagedAway = one != pages[std::min(page, pages.size() - 1)];
    } else if (setting == Setting::List ||
               std::ranges::none_of(ContentOf(top), [](const Part* one) { return one->isShown && one->IsList(); })) {
        _sectionContainers = containers;
    }
    // Take adds a section while its callers still hold a reference to an earlier one, so the
    // vector must not reallocate. One place for the first section and one for each container
    // suffice, as a container is reached at most once.
    sections.reserve(_sectionContainers.size() + 1);  // so that none moves
    TakeContent(top, sections.emplace_back());

    // Must precede SettleButtons, which keeps four actions and could move the minus or the plus
    // elsewhere.
    FindStepper();
    FindEmptyText();
    SettleButtons();
    // False sorts before true, so buttons come last and controls lead among the others; the index
    // keeps the order of the tree within each group.
    const auto controlsFirst = [](const Part* row) {
        return std::tuple(row->IsButton(), row->kind != Kind::Control, row->index);
    };
    for (Section& section : sections) std::ranges::sort(section.rows, {}, controlsFirst);
    size = ChooseSize(top);
}

void Plan::TakeContent(Part& container, Section& section) {
    std::vector<const Naming*> takenTwins;
    for (Part* child : container.children) {
        if (!IsWanted(child)) continue;
        if (!child->isTwin) {
            Take(*child, section);
        } else if (std::ranges::count(takenTwins, &child->naming) == 0) {
            // The first shown twin brings along its shown siblings of the same name, and the later
            // ones are skipped: A, B, A is taken as both A, then B.
            takenTwins.push_back(&child->naming);
            Parts twins = container.children;
            std::erase_if(twins, [&](const Part* one) { return !IsWanted(one) || &one->naming != &child->naming; });
            TakeTwins(twins, section);
        }
    }
}

void Plan::TakeTwins(const Parts& twins, Section& section) {
    // The name alone is not enough: if one twin has no control, they are tried as slots and then
    // taken one by one.
    if (twins[0]->naming.Has(Word::Tab) && std::ranges::all_of(twins, [](Part* one) { return ControlOf(*one); }))
        return tabRows.push_back({twins});
    if (std::ranges::all_of(twins, FitsSlot)) return section.slots.push_back(twins);
    for (Part* twin : twins) {
        const bool isCard =
            twin->kind == Kind::Container && !twin->naming.Has(Word::Page) && !Holds(*twin, &Part::IsList);
        isCard ? section.lines.push_back(twin) : Take(*twin, section);
    }
}

void Plan::Take(Part& part, Section& section) {
    const bool isWindow = setting == Setting::Window;
    switch (part.kind) {
        case Kind::Container:
            // Or-ed in, so that a page the constructor has put away stays away even if no sibling
            // covers it.
            part.isPagedAway |= IsCovered(part);
            if (part.isPagedAway) return;
            // A section container opens a section of its own; any other pours its content into the
            // section it was met in.
            return TakeContent(
                part, std::ranges::count(_sectionContainers, &part) > 0 ? sections.emplace_back(&part) : section);
        // A second close button, or one outside a window, is an ordinary action. Titles are
        // treated alike and fall back to the sentences.
        case Kind::Close: return isWindow && !close ? void(close = &part) : actions.push_back(&part);
        case Kind::Minus:
        case Kind::Plus:
        case Kind::Action: return actions.push_back(&part);
        case Kind::SideButton: return sideButtons.push_back(&part);
        case Kind::Title: return isWindow && !title ? void(title = &part) : section.sentences.push_back(&part);
        case Kind::Sentence: return section.sentences.push_back(&part);
        case Kind::Counter:
            return (isWindow && counters.size() < kMostCounters ? counters : section.rows).push_back(&part);
        case Kind::Fact:
        case Kind::Control: return section.rows.push_back(&part);
        case Kind::Gauge: return section.gauges.push_back(&part);
        case Kind::MainPicture: return mainPictures.push_back(&part);
        case Kind::Picture:
        case Kind::Tile: return section.pictures.push_back(&part);
        case Kind::Line:
        case Kind::Block: return section.lines.push_back(&part);
        case Kind::Tabs:
            if (TabRow row = TabsOf(part); !row.tabs.empty()) tabRows.push_back(std::move(row));
            return;
        case Kind::List: return lists.push_back(&part);
        case Kind::Elements: return (setting == Setting::List && !part.widget ? section.lines : lists).push_back(&part);
        case Kind::Nothing:
        case Kind::Pane:
        case Kind::Popup:
        case Kind::Mark: return;
    }
}

void Plan::FindStepper() {
    const auto is = [](Kind kind) { return [kind](const Part* part) { return part->kind == kind; }; };
    if (std::ranges::none_of(actions, is(Kind::Minus)) || std::ranges::none_of(actions, is(Kind::Plus))) return;
    for (Section& section : sections) {
        Part* amount = ExtractOne(section.rows, [](const Part* row) {
            return row->naming.Has(Word::Amount) && (row->kind == Kind::Fact || row->As<InputField>());
        });
        if (!amount) continue;
        // Minus and plus are taken out only once an amount is found; without one they stay
        // ordinary actions.
        stepper = {ExtractOne(actions, is(Kind::Minus)), amount, ExtractOne(actions, is(Kind::Plus))};
        return;
    }
}

void Plan::FindEmptyText() {
    if (lists.empty()) return;
    const auto saysEmpty = [](const Part* part) { return part->IsText() && part->naming.Has(Word::Empty); };
    emptyText = ExtractOne(sections[0].rows, saysEmpty);
    if (!emptyText) emptyText = ExtractOne(sections[0].sentences, saysEmpty);
}

/// A round button says what it does by its icon alone: one without stands among the rows, as do those that find no
/// room.
void Plan::SettleButtons() {
    const auto main = std::ranges::find_if(actions, [](const Part* action) {
        return !action->naming.EndsWith(Word::Cancel) && action->kind != Kind::Close;
    });
    // The first action that neither cancels nor closes moves to the front and the rest keep their
    // order: Cancel, Ok, Help becomes Ok, Cancel, Help.
    if (main != actions.end()) std::rotate(actions.begin(), main, main + 1);

    const size_t kept = std::min(actions.size(), kMostActions);
    Parts others = std::exchange(sideButtons, {});
    // Side buttons go first and so get the round places before the surplus actions, which must be
    // copied before resize drops them.
    others.insert(others.end(), actions.begin() + ptrdiff_t(kept), actions.end());
    actions.resize(kept);
    const bool hasPlace = setting == Setting::Window || (setting == Setting::Area && !lists.empty());
    for (Part* button : others) {
        const bool isRound = hasPlace && sideButtons.size() < kMostSideButtons && !button->naming.icon.empty() &&
                             ContentOf(*button).empty();
        (isRound ? sideButtons : sections[0].rows).push_back(button);
    }
    // HasSidePanel counts the rows, so it is asked after the loop has added to them.
    if (setting == Setting::Area && HasSidePanel())  // neither a strip nor a corner
        std::ranges::copy(std::exchange(sideButtons, {}), std::back_inserter(sections[0].rows));
}

bool Plan::HasSidePanel() const {
    return !lists.empty() && setting != Setting::List &&
           (sections[0].rows.size() > kMostInStrip || !mainPictures.empty());
}

// A window with tabs keeps its size from page to page, so its hidden lists count too.
WindowSize Plan::ChooseSize(const Part& top) const {
    if (top.role && top.role->RoleInLayout() == LayoutRole::FullWindow) return WindowSize::Full;
    // A stepper counts as one and a line as two: two actions, a stepper and one line make 5, which
    // is Medium unless something below asks for Full. Sentences and the pictures of sections do
    // not count.
    size_t count = actions.size() + stepper.has_value();
    bool hasSlots = false;
    for (const Section& section : sections) {
        count += section.gauges.size() + section.rows.size() + section.lines.size() * 2;
        hasSlots |= !section.slots.empty();
    }
    const bool hasHiddenList = HasTabs() && std::ranges::any_of(ContentOf(top), &Part::IsList);
    if (hasSlots || !lists.empty() || hasHiddenList || !pages.empty()) return WindowSize::Full;
    const bool hasManyTabs = !tabRows.empty() && tabRows[0].tabs.size() > kMostTabsOfSmall;
    return count >= kLeastOfMedium || !mainPictures.empty() || hasManyTabs ? WindowSize::Medium : WindowSize::Small;
}

}  // namespace detail::layout
