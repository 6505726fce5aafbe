/*
 * Gives parts their rectangles, collects what is drawn around them and at the end writes the
 * result to the game objects. Rectangles are kept in the top's coordinates and turned into the
 * parent's when a part is put. The current owner, changed through scopes, receives the ornaments
 * and decides which pane a part joins. Regular content comes first; then Finish takes the parts
 * placed by hand, then the marks, which need placed neighbours, and last commits ornaments and
 * staging.
 */
#include "engine/layout/Placer.h"

#include "engine/layout/AutoLayout.h"
#include "engine/layout/Dress.h"
#include "engine/layout/Pane.h"
#include "engine/widgets/Image.h"
#include "engine/widgets/Label.h"

namespace detail::layout {

namespace {

constexpr float kDotSize = 26, kMarkSize = 44, kGlowReach = 14;

bool IsPlaced(const Part* part) { return part->place && part->kind > Kind::Container; }

/// Among twins it is the one with the mark's own number.
Part* TwinFor(const Part& mark, Part& neighbour) {
    // Twins are told by the address of their naming, not by its text, so they must share one
    // Naming object.
    const auto twinsOf = [&](const Part& one) {
        Parts twins = mark.parent->children;
        std::erase_if(twins, [&](const Part* other) { return &other->naming != &one.naming; });
        return twins;
    };
    // The pairing by number holds only for equal counts: with three marks and three tiles the
    // second mark goes to the second tile, with three marks and two tiles each keeps the neighbour
    // that was passed in.
    const Parts marks = twinsOf(mark), twins = twinsOf(neighbour);
    return marks.size() == twins.size() ? twins[size_t(std::ranges::find(marks, &mark) - marks.begin())] : &neighbour;
}

/// The sibling of its name, else the tile, button or line that it lies in, else the nearest sibling, earlier ones
/// first.
Part* NeighbourOf(const Part& mark) {
    Parts siblings = mark.parent->children;
    std::erase_if(siblings, [](const Part* one) { return one->kind <= Kind::Mark || one->host; });
    const auto named = std::ranges::find(siblings, mark.naming.stem, [](Part* one) { return one->naming.stem; });
    if (!mark.naming.stem.empty() && named != siblings.end()) return TwinFor(mark, **named);
    for (Part* above = mark.parent; above; above = above->parent) {
        if (above->isWhole) return above;
    }
    if (siblings.empty()) return mark.parent;
    // Needs the siblings in ascending order of index. With siblings at 2 and 6, a mark at 4 takes
    // 2, and a mark at 1, before which nothing stands, takes 2 as well.
    const auto later = std::ranges::upper_bound(siblings, mark.index, {}, &Part::index);
    return TwinFor(mark, later == siblings.begin() ? **later : **(later - 1));
}

/// A container is marked on the first thing in it.
Part* FirstPlacedIn(Part& part) {
    if (IsPlaced(&part) || (part.place && (part.isWhole || part.isByHand))) return &part;
    const Parts content = ContentOf(part);
    const auto found = std::ranges::find_if(content, IsPlaced);
    return found != content.end() ? *found : nullptr;
}

// The dot is centred 7 units inside the upper right corner: on a place at (100, 50) of 80 by 80
// the centre is (173, 57), so the dot of 26 sticks out by 6 to the right and at the top.
std::pair<std::string_view, Rect> LookOfMark(const Naming& naming, Rect on) {
    if (naming.EndsWith(Word::Noti)) return {"ui/dot", Around({on.x + on.width - 7, on.y + 7}, {kDotSize, kDotSize})};
    if (naming.EndsWith(Word::Select)) return {"ui/glow", Inset(on, -kGlowReach)};
    return {naming.EndsWith(Word::Lock) ? "icon/lock" : "icon/check", Centered(on, {kMarkSize, kMarkSize})};
}

}  // namespace

Placer::Scope::Scope(Placer& placer, Part& owner) : _placer(placer), _before(std::exchange(placer._owner, &owner)) {}

Placer::Placer(GameObject& top, Memory& memory) : _survey(top), _memory(memory), _owner(&_survey.Top()) {
    // Has to be asked before the tabs are cleared. A request from earlier stays set until Finish
    // drops it.
    memory.mustTurnPage |= memory.HasOtherTab();
    memory.tabs.clear();
    std::erase_if(memory.beganHidden, [](const auto& page) { return !page.first; });
    std::erase_if(memory.cellSizes, [](const auto& list) { return !list.first; });
    for (Part& part : _survey.All()) {
        if (!part.IsPage()) continue;
        const auto seen =
            std::ranges::find(memory.beganHidden, &part.object, [](auto& page) { return page.first.Get(); });
        // Only the first arrangement that meets a page looks at whether it is active; later ones
        // read the stored answer, even if the page has been switched since.
        part.beganHidden = seen != memory.beganHidden.end()
                               ? seen->second
                               : memory.beganHidden.emplace_back(part.object, !part.object.IsActive()).second;
    }
    _owner->place = Rect{0, 0, top.Size().x, top.Size().y};
}

void Placer::PlaceArea() {
    PlaceInside(_survey.Top());
    Finish();
}

void Placer::PlaceCell() {
    PlaceAsCell(_survey.Top(), *_survey.Top().place);
    Finish();
}

// The top and the current owner are passed over, since their rectangle is already settled.
// Otherwise the place is given in the top's coordinates: a part at (130, 90) in a parent at (100,
// 50) gets (30, 40) on its object.
void Placer::Put(Part& part, Rect place) {
    if (!part.parent || &part == _owner) return;
    Cover(*part.parent);
    part.place = place;
    const Vector2 corner = place.Corner() - part.parent->place->Corner();
    SetPlaceInParent(part.object, {corner.x, corner.y, place.width, place.height});
    part.pane = _owner->pane;
    // A part whose parent moves with the same pane is carried along by it, so only the outermost
    // one joins the pane.
    part.isMember = part.pane && part.pane != part.parent->pane;
    if (part.isMember) part.pane->Add(part.object);
    if (part.host) Lift(part, *part.parent, 1);
}

/// A container is as large as what it lies in, so that its children can stand anywhere.
void Placer::Cover(Part& container) {
    // Climbs until something has a place, which the top has from the start. A place given earlier
    // is kept, so a container that needs another size must be put before its content.
    if (container.place) return;
    Cover(*container.parent);
    container.place = container.parent->place;
    container.pane = container.parent->pane;
    SetPlaceInParent(container.object, {0, 0, container.place->width, container.place->height});
}

void Placer::Lift(Part& part, Part& over, int32_t level) {
    if (&part == &over) return;
    part.liftedOver = &over;
    part.level = level;
}

void Placer::Surface(std::string_view name, Rect place) {
    _owner->ornaments.push_back({Ornament::Kind::Surface, std::string(name), place});
}

void Placer::Icon(std::string_view name, Rect place, float alpha) {
    if (!name.empty())
        _owner->ornaments.push_back(
            {.kind = Ornament::Kind::Icon, .content = std::string(name), .place = place, .alpha = alpha});
}

void Placer::Caption(std::string text, Rect place, TextLook look, Align align) {
    if (!text.empty()) _owner->ornaments.push_back({Ornament::Kind::Text, std::move(text), place, look, align});
}

Part& Placer::PaneOf(Part& host, const std::string& name, Rect place, float contentHeight) {
    const auto found = std::ranges::find_if(
        host.children, [&](const Part* child) { return child->kind == Kind::Pane && child->object.name == name; });
    Part* part = found != host.children.end() ? *found : nullptr;
    if (!part) {
        const Ref<GameObject> object = GameObject::Create(name, host.object);
        object->layer = host.object.layer;
        object->SetSiblingIndex(0);  // behind its members
        object->AddComponent<LayoutPane>();
        if (!host.object.GetComponent<LayoutPaneDrags>()) host.object.AddComponent<LayoutPaneDrags>();
        part = &_survey.Add(*object, &host);
    }
    Put(*part, place);
    // Put has just given the part its owner's pane. Its own pane must come after that, or parts
    // put under a scope on it would join the outer one.
    part->pane = part->As<LayoutPane>();
    part->pane->Clear(contentHeight);
    return *part;
}

// By index, since placing may add panes.
void Placer::Finish() {
    std::deque<Part>& parts = _survey.All();
    for (size_t i = 1; i < parts.size(); ++i) {
        if (parts[i].isByHand && !parts[i].place) PlaceByHand(parts[i]);
    }
    for (Part& part : parts) {
        if (part.parent && part.kind == Kind::Mark && part.isShown && !part.place) PlaceMark(part);
    }
    for (Part& part : parts) Commit(part);
    _memory.mustTurnPage = false;
}

void Placer::PlaceByHand(Part& part) {
    if (!part.isShown || part.parent->IsFolded()) return;
    Cover(*part.parent);
    if (part.kind == Kind::Popup) return;
    if (part.parent->kind == Kind::Block || part.parent->IsList()) Arranger::ArrangeBelow(part.parent->object, true);
    const Rect own = PlaceInParent(part.object), around = *part.parent->place;
    part.place = Rect{around.x + own.x, around.y + own.y, own.width, own.height};
    part.pane = part.parent->pane;

    if (part.place->Size() == Vector2{}) {  // a point, at which all that is in it stands
        // Finish takes these children when its index reaches them, for which they must stand after
        // their parent in the survey.
        for (Part* child : part.children) child->isByHand = true;
        return;
    }
    // As owner the part is passed over by Put, so the methods below keep its own rectangle and
    // arrange only what is in it.
    const Scope scope(*this, part);
    if (part.kind == Kind::Elements && !part.widget) return PlaceElements(part);
    if (part.IsList()) return PlaceList(part, *part.place);
    if (part.kind == Kind::Tile || part.kind == Kind::Line) return PlaceAsCell(part, *part.place);
    if (part.kind == Kind::Counter && !part.IsMadeByHand()) return PlaceCounter(part, *part.place, true);
    if (part.kind == Kind::Gauge && std::ranges::all_of(ContentOf(part), &Part::IsText))
        return PlaceOnGauge(part, *part.place);
    if (part.kind == Kind::Tabs) return PlaceTabsWithin(part, TabsOf(part));
    if (part.kind == Kind::Close) DressButton(part, "round_berry", "close");
    if (part.kind == Kind::Mark) DressPicture(part, LookOfMark(part.naming, {}).first);
    if (part.IsButton()) return PlaceInButton(part);
    if (part.kind >= Kind::Container && part.kind != Kind::Block) PlaceInside(part);
}

void Placer::PlaceMark(Part& mark) {
    Part* neighbour = FirstPlacedIn(*NeighbourOf(mark));
    if (!neighbour || !neighbour->isShown || mark.parent->IsFolded()) return;
    if (!mark.widget) mark.widget = mark.object.AddComponent<Image>().Get();
    const auto [picture, place] = LookOfMark(mark.naming, *neighbour->place);
    const Parts content = ContentOf(mark);
    if (std::ranges::none_of(content, &Part::IsPicture)) DressPicture(mark, picture);

    const Scope scope(*this, *neighbour);
    Put(mark, place);
    // The one with the lower index is the base: for a neighbour at 4 and a parent at 7 it is the
    // neighbour, for a neighbour at 9 the parent. Level 3 is higher than the 0 and 1 used on
    // tiles.
    Lift(mark, neighbour->index < mark.parent->index ? *neighbour : *mark.parent, 3);
    for (Part* one : content) {
        Put(*one, one->IsText() && !mark.naming.EndsWith(Word::Noti) ? Inset(*neighbour->place, 4) : place);
        DressText(*one, mark.naming.EndsWith(Word::Noti) ? TextUse::OnMark : TextUse::TileName);
    }
}

void Placer::Commit(Part& part) {
    const Ref<LayoutTrimming> trimming = part.object.GetComponent<LayoutTrimming>();
    if (part.kind == Kind::Popup) {
        if (!part.object.GetComponent<AutoLayout>()) part.object.AddComponent<AutoLayout>();
        Lift(part, _survey.Top(), Staging::kHighestLevel);
    } else if (trimming || !part.ornaments.empty()) {
        for (Ornament& ornament : part.ornaments) ornament.place.x -= part.place->x, ornament.place.y -= part.place->y;
        LayoutTrimming& own = trimming ? *trimming : LayoutTrimming::Of(part.object);
        // An existing trimming is overwritten even with an empty list, so ornaments of the last
        // arrangement vanish.
        own.ornaments = std::move(part.ornaments);
        own.isDrawnFirst = part.hasGround;
    }
    if (!part.parent) return;

    const bool isFolded = part.isShown && !part.place && part.IsFolded();
    // A part that needs no staging gets none, but one that has it from before is still updated, or
    // old folding and lifting would stay.
    if (!isFolded && !part.isMember && !part.liftedOver && !part.object.GetComponent<Staging>()) return;
    Staging& staging = Staging::Of(part.object);
    // Has to look at the old pane before it is replaced below; a part that has left its pane
    // becomes opaque again.
    if (staging.clippedBy && !part.isMember) staging.alpha = 1;
    staging.isFolded = isFolded;
    staging.clippedBy = part.isMember ? part.pane : nullptr;
    staging.liftedOver = part.liftedOver ? &part.liftedOver->object : nullptr;
    staging.level = part.level;
}

}  // namespace detail::layout
