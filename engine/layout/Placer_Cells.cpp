/*
 * Arranges what repeats: lists, grids, tiles and lines. PlaceList either prepares the cell size
 * for a list that makes its own cells or arranges the children in the view; there CellsOf decides
 * whether they form a grid, and other content goes through a plan and its bands. GridFor chooses
 * columns and size, PlaceGrid the corners, and PlaceAsCell sends each cell to the method for its
 * kind. Tiles and lines take their content apart step by step: what is extracted is gone for later
 * searches, so the order of the extractions settles the role of a thing.
 */
#include "engine/layout/AutoLayout.h"
#include "engine/layout/Dress.h"
#include "engine/layout/Placer.h"
#include "engine/widgets/Button.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/Meadow.h"
#include "engine/widgets/Toggle.h"

namespace detail::layout {

namespace {

constexpr float kTilePitch = 120, kLinePitch = 100, kBarePitch = 68, kSidewaysLine = 420;  // with the gap
constexpr float kFactWidth = 124, kActionWidth = 150, kLeastTextShare = 0.3f;

bool IsTileCell(const Part& cell) {
    return cell.kind == Kind::Tile || cell.IsPicture() || (cell.kind != Kind::Line && IsTileLike(cell));
}

/// How far the last line that can be seen is from being cut in its middle.
float MissOfCut(float view, float pitch) { return std::abs(std::fmod(view / pitch, 1.f) - 0.5f); }

Ref<GameObject> OriginalOf(CellList& list) {
    if (list.Original()) return list.Original();
    for (const auto& child : list.Object().OwnedChildren()) {
        if (!child->IsActive()) return *child;
    }
    return {};
}

bool IsGround(const Part* part) { return part->IsPicture() && part->widget && part->naming.Has(Word::Ground); }
bool IsSquare(const Part* part) { return part->kind == Kind::Tile || part->IsPicture(); }

size_t CountShown(const Part& list) { return size_t(std::ranges::count_if(list.children, &Part::isShown)); }

float WidthInLine(const Part& thing, float height) {
    if (thing.kind == Kind::SideButton || thing.kind == Kind::Close) return 48;
    if (thing.IsButton()) return kActionWidth;
    if (IsSquare(&thing)) return thing.IsPicture() ? (thing.isTwin ? 24 : 44) : height;
    // Room for three to six squares: a list that shows one thing is measured as three, one with
    // nine as six.
    if (thing.IsList()) return LengthOf(std::clamp(CountShown(thing), size_t(3), size_t(6)), height, kSmallGap);
    if (thing.As<Toggle>()) return 68;
    return thing.kind == Kind::Counter ? 150 : 200;
}

}  // namespace

// Rounds up to whole rows: ten cells in four columns need three. The number of columns must not be
// 0.
float Placer::Grid::HeightOf(size_t count) const { return LengthOf((count + columns - 1) / columns, cell.y, kCellGap); }

/// `room` is what can be seen from the first cell on; without a height, no line is cut.
Placer::Grid Placer::GridFor(const Part& cell, Vector2 room, bool isSideways) {
    // A size set by hand is kept, and only the number of columns is worked out. With no width of
    // its own the cell takes the room's, which gives one column.
    if (const Vector2 own = cell.object.GetLayout().size; cell.object.isPlacedByHand && own.y >= 1) {
        const float width = own.x >= 1 ? own.x : room.x;
        return {std::max(size_t((room.x + kCellGap) / (width + kCellGap)), size_t(1)), {width, own.y}};
    }
    if (isSideways) return {1, {IsTileCell(cell) ? room.y : kSidewaysLine, room.y}};
    if (!IsTileCell(cell)) {
        const float usual = ContentOf(cell).size() > 1 ? kLinePitch : kBarePitch;
        // Lines are stretched or squeezed so that the view ends in the middle of one. For a height
        // of 420 and a usual pitch of 100, round(4.2 - 0.5) is 4, so 4.5 lines fit, each 93 with
        // its gap. Views of at most one and a half lines keep the usual pitch, as does a height of
        // 0.
        const float pitch = room.y > 1.5f * usual ? room.y / (std::round(room.y / usual - 0.5f) + 0.5f) : usual;
        return {1, {room.x, std::floor(pitch) - kCellGap}};
    }
    size_t columns = std::max(size_t((room.x + kCellGap) / kTilePitch + 0.5f), size_t(1));
    const auto miss = [&](size_t count) { return MissOfCut(room.y, ShareOf(room.x, count, kCellGap) + kCellGap); };
    // Tiles are square, so their height follows from the columns. One more column is tried only if
    // the last visible row is cut near its edge, more than a quarter of a row off the middle, and
    // taken only if the cut gets better.
    if (room.y > 0 && columns > 3 && miss(columns) > 0.25f && miss(columns + 1) < miss(columns)) ++columns;
    const float side = std::floor(std::min(ShareOf(room.x, columns, kCellGap), kTilePitch + 2 * kCellGap));
    return {columns, {side, side}};
}

/// Empty for a scroll view that holds other things than cells.
Parts Placer::CellsOf(Part& list) {
    Parts cells = list.children;
    std::erase_if(cells, [](const Part* one) { return !one->isShown || one->kind < Kind::Container; });
    if (list.kind == Kind::Elements) return cells;
    // A single plain wrapper is looked through, down to the cells in it.
    if (cells.size() == 1 && (cells[0]->kind == Kind::Elements || cells[0]->kind == Kind::Container) &&
        !cells[0]->isTwin && !cells[0]->isByHand && !cells[0]->widget)
        return CellsOf(*cells[0]);
    const bool areAlike =
        std::ranges::all_of(cells, [&](Part* one) { return one->isTwin && &one->naming == &cells[0]->naming; });
    return areAlike ? cells : Parts{};
}

void Placer::PlaceList(Part& list, Rect place) {
    Put(list, place);
    if (!list.As<ScrollView>()) list.widget = list.object.AddComponent<ScrollView>().Get();
    DressList(list);
    if (CellList* cells = list.As<CellList>()) return PrepareCells(*cells, place.Size());
    if (!list.hasStack) PlaceInView(list, place);
}

void Placer::PlaceInView(Part& list, Rect place) {
    const ScrollView& view = *list.As<ScrollView>();
    const Scope scope(*this, list);
    Rect room = view.Margins().Inside(place);
    room.width = std::max(room.width, 0.f), room.height = std::max(room.height, 0.f);
    const auto stretchContainers = [&] {  // the view goes as far as its own children reach
        for (Part* child : list.children) {
            if (child->isShown && child->TakesRoom() && !child->widget) Put(*child, room);
        }
    };
    if (const Parts cells = CellsOf(list); !cells.empty()) {
        const bool isSideways = view.isHorizontal && !view.isVertical;
        // When scrolling downwards, cells show through the padding, too, so it counts as visible
        // height.
        Grid grid =
            GridFor(*cells[0], isSideways ? room.Size() : Vector2{room.width, room.height + view.padding}, isSideways);
        // All cells stand in one row, and the room becomes as long as they are.
        if (isSideways) grid.columns = cells.size(), room.width = LengthOf(cells.size(), grid.cell.x, kCellGap);
        room.height = grid.HeightOf(cells.size());
        // Must come before the grid: placing a cell covers a parent that has no place with the
        // list's own rectangle, and the wrapper would be as short as the view.
        if (cells[0]->parent != &list) stretchContainers();
        return PlaceGrid(cells, grid, room);
    }
    Plan plan(list, Setting::List);
    const Bands bands = BandsInList(plan, room.width);
    // The height of the bands has to be known before the containers are stretched, and these have
    // to be put before their content, for the same reason as with cells above.
    room.height = HeightOf(bands);
    stretchContainers();
    Lay(bands, room);
    if (bands.empty() && std::ranges::none_of(list.children, &Part::isShown)) PlaceEmptiness(place);
}

void Placer::PlaceEmptiness(Rect place) {
    const Vector2 middle = place.Center();
    const float side = std::min(96.f, place.height / 2);
    // In a place of 300 by 200 at the origin the side is 96, so the picture stands at y 20 to 116,
    // just above the words at 120. In low places half the height is the limit.
    Icon("doze", {middle.x - side / 2, middle.y - side + 16, side, side});
    Caption(EmptyListSentence(), {place.x + 16, middle.y + 20, place.width - 32, 24}, TextLook::Caption, Align::Center);
}

/// The window's own sentence for an empty list takes the place of the usual one.
void Placer::PlaceEmptyText(Part& text, Part& list) {
    const Rect place = *list.place, within = Meadow::PlaceOfWords(place.Size());
    if (CellList* cells = list.As<CellList>()) cells->emptyText = " ";  // with none, its dragon would go too
    std::erase_if(list.ornaments, [&](const Ornament& one) { return one.content == EmptyListSentence(); });
    Put(text, {place.x + within.x, place.y + within.y, within.width, within.height});
    DressText(text, TextUse::Sentence);
    Lift(text, _survey.Top(), 0);
}

void Placer::PrepareCells(CellList& list, Vector2 size) {
    const Ref<GameObject> original = OriginalOf(list);
    if (!original) return;
    auto chosen = std::ranges::find(_memory.cellSizes, &list, [](const auto& one) { return one.first.Get(); });
    if (chosen == _memory.cellSizes.end()) chosen = _memory.cellSizes.insert(chosen, {list, {}});
    // The size chosen last is remembered for each list. As long as the list still has it, a new
    // one may be chosen; a differing one was set elsewhere and stays.
    if (!original->isPlacedByHand && list.cellSize == chosen->second) {
        Survey survey(*original);
        const bool isSideways = list.isHorizontal && !list.isVertical;
        Vector2 room = list.Margins().Inside({0, 0, size.x, size.y}).Size();
        if (!isSideways) room.y += list.padding;
        Vector2 cell = GridFor(survey.Top(), room, isSideways).cell;
        if (!isSideways && !IsTileCell(survey.Top())) cell.x = 0;
        if (!isSideways && cell.x > 0 && list.columns > 0)
            cell.x = cell.y = ShareOf(room.x, size_t(list.columns), list.gap);
        // Both must be set together, or the test above would take this size for a foreign one next
        // time.
        list.cellSize = chosen->second = cell;
    }
    // The component marks the original as done. Cells made from it earlier lack the component, so
    // they are made anew once.
    if (original->GetComponent<CellLayout>()) return;
    original->AddComponent<CellLayout>();
    list.RemakeCells();
}

/// Of a group that is placed by hand, which gets neither a panel nor a scroll bar.
void Placer::PlaceElements(Part& group) {
    const Parts cells = group.hasStack || group.IsMadeByHand() ? Parts{} : CellsOf(group);
    if (!cells.empty()) PlaceGrid(cells, GridFor(*cells[0], group.place->Size(), false), *group.place);
}

void Placer::PlaceGrid(const Parts& cells, const Grid& grid, Rect room) {
    // The grid is centred by full rows, so a last row with fewer cells starts at the left. Cell 5
    // in four columns, counted from 0, stands in column 1 of row 1.
    const float left = room.Center().x - LengthOf(grid.columns, grid.cell.x, kCellGap) / 2;
    for (size_t i = 0; i < cells.size(); ++i) {
        const Vector2 corner =
            Vector2{float(i % grid.columns), float(i / grid.columns)} * (grid.cell + Vector2{kCellGap, kCellGap});
        PlaceAsCell(*cells[i], {left + corner.x, room.y + corner.y, grid.cell.x, grid.cell.y});
    }
}

void Placer::PlaceAsCell(Part& cell, Rect place) {
    if (cell.IsButton() && ContentOf(cell).empty()) {
        Put(cell, place);
        return DressButton(cell, "card");
    }
    // Something made by hand gets only its box; asking for this before the kind keeps its content
    // as it is.
    if (cell.IsMadeByHand() || cell.kind == Kind::Block) return cell.isWhole = true, Put(cell, place);
    if (cell.kind == Kind::Control) return PutControl(cell, place);
    if (cell.kind == Kind::Gauge) return Put(cell, place), PlaceOnGauge(cell, place);
    if (cell.IsList() && cell.parent) return PlaceList(cell, place);
    IsTileCell(cell) ? PlaceTile(cell, place) : PlaceLine(cell, place);
}

void Placer::PlaceTile(Part& tile, Rect place, bool isFramed) {
    Put(tile, place);
    tile.isWhole = true;
    if (tile.role && tile.IsMadeByHand()) return;
    tile.hasGround = true;
    const Scope scope(*this, tile);
    Parts content = ContentOf(tile);
    std::erase_if(content, [](const Part* one) { return !one->isShown; });
    if (tile.IsButton() && content.empty()) return DressButton(tile, "card");
    DressButton(tile, "");
    DressText(tile, TextUse::Heading);

    Part* ground = ExtractOne(content, IsGround);
    Part* inner = ExtractOne(content, [](const Part* one) { return one->kind == Kind::Tile; });
    // With a tile inside there is no search for a picture, so one stays in the content as a badge.
    // Twins are kept for the row at the lower edge and the element for its corner.
    Part* picture = inner ? nullptr : ExtractOne(content, [](const Part* one) {
        return one->IsPicture() && !one->isTwin && !one->naming.Has(Word::Element);
    });
    if (ground) Put(*ground, place), DressPicture(*ground, "ui/frame_rare");
    if (inner) PlaceTile(*inner, place, !ground);
    if (picture) PlacePicture(*picture, Borders{0, -1, 0, 1}.Inside(Inset(place, place.width * 0.1f)));
    // An inner tile draws its own frame and a ground replaces it, so the outer one is framed only
    // when it has neither. An empty tile shows a faint icon: at a width of 100 it is inset by 27
    // and is 46 wide.
    if (isFramed && !ground && !inner) {
        const bool isFilled = picture || HasPicture(&tile);
        Surface(isFilled ? "frame_rare" : "slot", place);
        if (!isFilled && !tile.IsText()) Icon(tile.naming.icon, Inset(place, place.width * 0.27f), 0.4f);
    }
    if (Part* main = inner ? inner : picture) {
        // A ground that comes after the main thing would hide it. With the ground at 5 and the
        // picture at 3 the picture is lifted at level 0 and the rest of the content at level 1,
        // above it; otherwise only things that come too early are lifted.
        const bool isCovering = ground && ground->index > main->index;
        if (isCovering) Lift(*main, tile, 0);
        for (Part* one : content) {
            if (isCovering || one->index < main->index || (ground && one->index < ground->index)) Lift(*one, tile, 1);
        }
    }
    PlaceOnTile(content, place);
}

/// The element at the upper left, other badges at the upper right, stars along the lower edge, the first number at the
/// lower right.
void Placer::PlaceOnTile(Parts content, Rect place) {
    // The badge is 20 on a tile of 60, 26 on one of 100 and 30 on one of 200. The upper strip
    // leaves the left corner free for the element.
    const float badge = std::clamp(place.width * 0.26f, 20.f, 30.f);
    Rect lower = Borders{5, 0, 5, 5}.Inside(place), upper = Borders{badge - 4, 0, 0, 0}.Inside(place);
    upper.height = badge;
    const Parts pips = Extract(content, [](const Part* one) { return one->IsPicture() && one->isTwin; });
    if (!pips.empty()) {
        const float side = std::min(lower.width / float(pips.size()), 20.f);
        // Pips are cut off the lower edge first, so a number then stands above them.
        Rect row = Centered(CutBottom(lower, side), {side * float(pips.size()), side});
        for (Part* pip : pips) PlacePicture(*pip, CutLeft(row, side));
    }
    if (Part* element =
            ExtractOne(content, [](const Part* one) { return one->naming.Has(Word::Element) && one->IsPicture(); }))
        PlacePicture(*element, {place.x - 2, place.y - 2, badge, badge});
    for (Part* one : content) {
        if (one->IsPicture()) {
            PlacePicture(*one, CutRight(upper, badge));
        } else if (one->kind == Kind::Tile) {
            PlaceTile(*one, CutRight(upper, badge), false);
        } else if (one->IsText()) {
            // Each text takes another 22 from the bottom, so a second one stands above the first.
            Put(*one, CutBottom(lower, 22));
            DressText(*one, one->naming.Has(Word::Name) ? TextUse::TileName : TextUse::TileCorner);
            for (Part* guest : one->guests) PlacePicture(*guest, {one->place->x, one->place->y, 22, 22});
        } else if (one->kind == Kind::Gauge) {
            PlaceGauge(*one, CutBottom(lower, 14));
        } else if (one->IsButton()) {
            PlaceButton(*one, place, "");
        }
    }
}

void Placer::PlaceLine(Part& line, Rect place) {
    Put(line, place);
    line.isWhole = true;
    line.hasGround = line.IsText();
    const Scope scope(*this, line);
    Parts content = ContentOf(line);
    Part* ground = ExtractOne(content, IsGround);
    if (ground) Put(*ground, place), DressPicture(*ground, "ui/card");
    if (Button* button = line.As<Button>()) Suggest(*button, &Button::hasCaption, false);
    DressButton(line, ground ? "" : "card");
    DressPicture(line, "ui/card");
    DressText(line, TextUse::Sentence);
    if (!ground && (!line.widget || line.IsText())) Surface("card", place);
    for (Part* one : content) {
        if (ground && one->index < ground->index) Lift(*one, line, 1);
    }
    PlaceLineContent(std::move(content), Inset(Borders{0, -2, 4, 2}.Inside(place), 10));
}

// Hidden things keep their room, so that the columns of all lines stay.
void Placer::PlaceLineContent(Parts content, Rect room) {
    // The picture is as high as the line but takes at most a quarter of the width: 75 in a room of
    // 300 by 90.
    if (Part* picture = ExtractOne(content, [](const Part* one) { return IsSquare(one) && !one->isTwin; }))
        PlaceInLine(*picture, CutLeft(room, std::min(room.height, room.width / 4), kGap), false);
    // The heading is a title, else a text called a name, else one without words in its naming; if
    // there is nothing to go below it either, the first text will do. The texts left after that
    // become facts.
    Part* heading = ExtractOne(content, [](const Part* one) { return one->kind == Kind::Title; });
    if (!heading)
        heading = ExtractOne(content, [](const Part* one) { return one->IsText() && one->naming.Has(Word::Name); });
    if (!heading)
        heading = ExtractOne(content, [](const Part* one) { return one->IsText() && one->naming.words.empty(); });
    const Parts below =
        Extract(content, [](const Part* one) { return one->kind == Kind::Sentence || one->kind == Kind::Gauge; }, 2);
    if (!heading && below.empty()) heading = ExtractOne(content, [](const Part* one) { return one->IsText(); });
    const Parts facts = Extract(content, [](const Part* one) { return one->IsText(); });
    // The end takes its width off the room, so it must come before the heading and the sentences
    // share the rest.
    PlaceLineEnd(content, facts, room);

    const float each = room.height / float(std::max(below.size() + (heading != nullptr), size_t(1)));
    if (heading) PlaceLineHeading(*heading, CutTop(room, each));
    for (Part* one : below) {
        const Rect row = CutTop(room, each);
        one->IsText() ? Put(*one, row) : PlaceGauge(*one, Centered(row, {row.width, 24}));
        DressText(*one, TextUse::LineSentence);
    }
}

void Placer::PlaceLineHeading(Part& heading, Rect place) {
    if (!heading.guests.empty()) {
        const Rect icon = CutLeft(place, std::min(place.height, 44.f), kSmallGap);
        if (heading.isShown) PlaceIconOf(heading, icon);
    }
    Put(heading, place);
    DressText(heading, TextUse::LineHeading);
}

/// From the right: buttons, the first of them last; other things; facts, in two rows when they are more than two.
void Placer::PlaceLineEnd(Parts things, const Parts& facts, Rect& room) {
    Parts ordered = Extract(things, [](const Part* one) { return one->IsButton(); });
    ordered.insert(ordered.end(), things.rbegin(), things.rend());
    const size_t rows = facts.size() > 2 && room.height >= 50 ? 2 : 1, columns = (facts.size() + rows - 1) / rows;
    float wanted = float(columns) * (kFactWidth + kSmallGap);
    for (const Part* thing : ordered) wanted += WidthInLine(*thing, room.height) + kSmallGap;
    // At least 30% of the width is left to the text. In a room of 600 the end may take 420, so if
    // it wants 525, widths and gaps are scaled by 0.8.
    const float share = std::min(room.width * (1 - kLeastTextShare) / std::max(wanted, 1.f), 1.f);

    for (Part* thing : ordered)
        PlaceInLine(*thing, CutRight(room, WidthInLine(*thing, room.height) * share, kSmallGap * share),
                    thing == ordered[0]);
    Rect table = CutRight(room, float(columns) * (kFactWidth + kSmallGap) * share);
    for (size_t first = 0; first < facts.size(); first += rows) {
        Rect column = CutLeft(table, kFactWidth * share, kSmallGap * share);
        for (size_t i = first; i < std::min(first + rows, facts.size()); ++i)
            PlaceLineFact(*facts[i], CutTop(column, room.height / float(rows)));
    }
}

void Placer::PlaceInLine(Part& thing, Rect place, bool isMain) {
    const Rect square = Pen::Fitted({1, 1}, place);
    // A hidden tile leaves an empty slot drawn on the line itself; other hidden things leave just
    // their room.
    if (thing.kind == Kind::Tile && !thing.isShown) {
        Surface("slot", square);
        return Icon(thing.naming.icon, Inset(square, square.width * 0.27f), 0.4f);
    }
    if (!thing.isShown) return;
    if (thing.kind == Kind::Tile) return PlaceTile(thing, square);
    if (thing.kind == Kind::MainPicture && thing.widget) {
        Surface("frame_rare", square);
        return PlacePicture(thing, Borders{0, -2, 0, 2}.Inside(Inset(square, 6)));
    }
    if (thing.IsPicture()) return PlacePicture(thing, square);
    if (thing.kind == Kind::SideButton || thing.kind == Kind::Close) return PlaceSideButton(thing, square);
    if (thing.IsButton()) return PlaceButton(thing, Centered(place, {place.width, 66}), LookInLine(thing, isMain));
    if (thing.kind == Kind::Counter) return PlaceCounter(thing, Centered(place, {place.width, 40}), true);
    if (thing.kind == Kind::Gauge) return PlaceGauge(thing, Centered(place, {place.width, 24}));
    if (thing.kind == Kind::Line) return PlaceLine(thing, place);
    if (thing.As<ScrollView>()) return PlaceList(thing, place);
    if (thing.kind == Kind::Control) return PutControl(thing, Centered(place, {place.width, 46}));
    Put(thing, place);
    if (thing.kind != Kind::Elements) return;
    const Parts cells = CellsOf(thing);
    const float side = std::min(ShareOf(place.width, cells.size(), 4), place.height);
    for (Part* cell : cells) PlaceAsCell(*cell, Centered(CutLeft(place, side, 4), {side, side}));
}

void Placer::PlaceLineFact(Part& fact, Rect place) {
    if (!fact.isShown) return;
    // The icon is cut off first, so the text starts right after it; without one the text gets the
    // whole place.
    if (!fact.naming.icon.empty() || !fact.guests.empty()) PlaceIconOf(fact, CutLeft(place, 22, 4));
    Put(fact, place);
    DressText(fact, TextUse::LineFact);
}

}  // namespace detail::layout
