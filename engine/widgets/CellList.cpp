#include "engine/widgets/CellList.h"

#include <algorithm>

#include "engine/base/Log.h"
#include "engine/device/Application.h"
#include "engine/objects/Time.h"
#include "engine/widgets/Meadow.h"

COMPONENT(CellList, 1000);

namespace {

constexpr float kUsualLength = 88;  // of a cell that has none
constexpr float kEntranceSeconds = 0.14f, kEntranceApart = 0.025f, kEntranceRise = 12;
constexpr int32_t kMostEntering = 12;
constexpr int kMostRounds = 4;  // of fills that change the list again

}  // namespace

void CellList::OnAwake() { Object().keepsRevisions = true; }

void CellList::OnEnable() {
    _hasEntered = false;
    _mustPlaceAgain = true;
}

void CellList::Show(Ref<GameObject> original, int32_t count, Fill fill, Pace pace) {
    original->SetActive(false);
    _count = std::max(count, 0);
    _fill = std::make_shared<Fill>(std::move(fill));
    for (Cell& cell : _cells) cell.isStale = true;
    if (std::exchange(_original, original) != original) {
        if (const Ref<GameObject> parent = Object().Parent()) parent->Revise();
        DestroyCells();
    }
    _pacedAt = pace == Pace::CellByCell ? std::optional(Position()) : std::nullopt;
    _pacedFrame = -1;
    const int axis = MeasureGrid().axis;
    if (PositionOf(axis) != Within(PositionOf(axis), axis) && !IsDragged()) JumpTo(PositionOf(0), PositionOf(1));
    ShowPosition();
}

void CellList::Refresh() {
    _pacedAt.reset();
    for (Cell& cell : _cells) cell.isStale = true;
    ShowPosition();
}

void CellList::RemakeCells() {
    DestroyCells();
    ShowPosition();
}

void CellList::DestroyCells() {
    for (const Cell& cell : std::exchange(_cells, {})) DestroyNow(cell.object);
}

void CellList::ScrollTo(int32_t index) {
    const Grid grid = MeasureGrid();
    const double position = grid.LineOf(index) * grid.Pitch();
    grid.axis == 0 ? JumpTo(position, 0) : JumpTo(0, position);
}

int32_t CellList::IndexOf(const GameObject& inCell) const {
    const auto found =
        std::ranges::find_if(_cells, [&](const Cell& cell) { return cell.object && inCell.IsWithin(*cell.object); });
    return found != _cells.end() && found->index != kNoItem ? found->index : -1;
}

Ref<GameObject> CellList::CellOf(int32_t index) const {
    const auto found = std::ranges::find(_cells, index, &Cell::index);
    return index != kNoItem && found != _cells.end() ? found->object : nullptr;
}

Rect CellList::PlaceOfLine(int32_t index) const {
    const Grid grid = MeasureGrid();
    return grid.PlaceOfCell(float(padding + grid.LineOf(index) * grid.Pitch()), 0);
}

Rect CellList::Grid::PlaceOfCell(float start, int32_t column) const {
    const float side = margin + float(column) * (across + gapInLine);
    return axis == 0 ? Rect{start, side, along, across} : Rect{side, start, across, along};
}

CellList::Grid CellList::MeasureGrid() const {
    const bool isSideways = isHorizontal && !isVertical;
    const auto turned = [&](Vector2 size) { return isSideways ? Vector2{size.y, size.x} : size; };  // x is across
    const Layout original = _original ? _original->GetLayout() : Layout{};
    const Vector2 own = turned(original.size), stretch = turned(original.anchors.Size()), said = turned(cellSize);
    const float room = turned(Margins().Inside({0, 0, Object().Size().x, Object().Size().y}).Size()).x;

    Grid grid{.axis = isSideways ? 0 : 1, .gap = std::max(gap, 0.f)};
    grid.gapInLine = gapInLine >= 0 ? gapInLine : grid.gap;
    grid.along = said.y >= 1 ? said.y : own.y >= 1 && stretch.y == 0 ? own.y : kUsualLength;
    grid.across = said.x >= 1 ? said.x : stretch.x == 0 ? own.x : 0;
    const float fitting = grid.across >= 1 ? (room + grid.gapInLine) / (grid.across + grid.gapInLine) + 1e-3f : 1;
    grid.columns = columns > 0 ? columns : int32_t(std::max(fitting, 1.f));
    const float gaps = grid.gapInLine * float(grid.columns - 1);
    if (grid.across < 1) grid.across = (room - gaps) / float(grid.columns);
    const float spare = room - gaps - grid.across * float(grid.columns);
    grid.margin = spare >= 0 ? padding + spare / 2 : std::max(padding + spare, ClipOfChildren()->x);
    return grid;
}

double CellList::ContentLength(int axis) const {
    const Grid grid = MeasureGrid();
    if (axis != grid.axis || _count == 0) return 0;
    return double((_count - 1) / grid.columns + 1) * grid.Pitch() - grid.gap + 2 * padding + roomAtEnd;
}

// A fill may call Show, Refresh or ScrollTo. That only asks for another round.
void CellList::ShowPosition() {
    _mustPlaceAgain = true;
    if (!IsRunning() || std::exchange(_isPlacing, true)) return;
    for (int round = 0; round < kMostRounds && IsRunning() && std::exchange(_mustPlaceAgain, false); ++round)
        PlaceCells();
    _isPlacing = false;
    if (!_hasEntered && _count > 0) _hasEntered = true, _entrance = 0;
    if (_entrance) ShowEntrance();
}

// Places count from the first line in sight, so they are small however far the list has gone.
void CellList::PlaceCells() {
    _grid = MeasureGrid();
    const double start = PositionOf(_grid.axis) - padding,
                 view = _grid.axis == 0 ? Object().Size().x : Object().Size().y;
    const auto firstOf = [&](double line) {
        const double least = IsEndless() ? -double(_count) : 0, most = _original ? _count : least;
        return int32_t(std::clamp(line * _grid.columns, least, most));
    };
    double firstLine = std::floor((start + _grid.gap) / _grid.Pitch());
    if (!IsEndless()) firstLine = std::max(firstLine, 0.);
    const int32_t first = firstOf(firstLine), end = firstOf(std::ceil((start + view) / _grid.Pitch()));
    const float shift = float(start - firstLine * _grid.Pitch());
    Object().SetChildShift(_grid.axis == 0 ? Vector2{-shift, 0} : Vector2{0, shift});

    std::erase_if(_cells, [](const Cell& cell) { return !cell.object; });
    for (Cell& cell : _cells) {
        if (cell.index < first || cell.index >= end) cell.index = kNoItem;
    }
    for (int32_t index = first; index < end && !_mustPlaceAgain && _original && IsRunning(); ++index)
        ShowItem(index, first);
    for (size_t i = 0; i < _cells.size(); ++i) {
        if (_cells[i].index == kNoItem && _cells[i].object) _cells[i].object->SetActive(false);
    }
}

void CellList::ShowItem(int32_t index, int32_t firstIndex) {
    Cell& cell = CellFor(index);
    const Ref<GameObject> object = cell.object;
    if (!object) return;
    const float along = float(double((index - firstIndex) / _grid.columns) * _grid.Pitch());
    SetPlaceInParent(*object, _grid.PlaceOfCell(along, (index - firstIndex) % _grid.columns));
    if (!cell.isStale) return;
    cell.isStale = !TakeTurnToFill();
    if (cell.fade) cell.fade->takesInput = !cell.isStale;
    if (cell.isStale) return;
    try {
        object->SetActive(true);
        if (const std::shared_ptr<Fill> fill = _fill; object && *fill && index < _count) (*fill)(*object, index);
    } catch (...) {
        Log::Caught(Class().Name(), "fill");
    }
    if (object) ArrangeNow(*object);
}

bool CellList::TakeTurnToFill() {
    if (_pacedAt != Position()) _pacedAt.reset();
    return !_pacedAt || std::exchange(_pacedFrame, Time::Frame()) != Time::Frame();
}

/// Good until a hook or a fill has run.
CellList::Cell& CellList::CellFor(int32_t index) {
    if (const auto same = std::ranges::find(_cells, index, &Cell::index); same != _cells.end()) return *same;
    auto free = std::ranges::find(_cells, kNoItem, &Cell::index);
    if (free == _cells.end()) {
        _original->SetActive(false);
        const Ref<GameObject> object = Instantiate(_original, Object());
        object->SetLocalPosition({});
        free = _cells.insert(_cells.end(), {object, object->AddComponent<CanvasGroup>()});
    }
    free->index = index;
    free->isStale = true;
    return *free;
}

void CellList::OnLateFrame() {
    ScrollView::OnLateFrame();
    if (HasChanged() || _pacedAt) ShowPosition();
    if (_pacedFrame != Time::Frame()) _pacedAt.reset();  // no cell waits any more
    if (!_entrance) return;
    *_entrance += Time::UnscaledDelta();
    ShowEntrance();
    if (*_entrance >= kEntranceSeconds + kEntranceApart * kMostEntering) _entrance.reset();
}

void CellList::ShowEntrance() {
    const float rise = Application::Settings().OnlyFades() ? 0 : kEntranceRise;
    int32_t first = INT32_MAX;
    for (const Cell& cell : _cells) first = cell.index != kNoItem ? std::min(first, cell.index) : first;
    for (const Cell& cell : _cells) {
        if (!cell.fade) continue;
        const int32_t rank = cell.index != kNoItem ? std::min(cell.index - first, kMostEntering - 1) : 0;
        const float left = 1 - std::clamp((*_entrance - kEntranceApart * float(rank)) / kEntranceSeconds, 0.f, 1.f);
        cell.fade->alpha = 1 - left * left;
        cell.object->SetLocalPosition({0, -rise * left * left, 0});
    }
}

void CellList::Draw(const Pen& pen) {
    ScrollView::Draw(pen);
    if (emptyText.empty()) return;
    if (_count == 0) {
        Meadow::DrawAlone(pen);
        pen.Text(emptyText, TextStyle::Of(TextLook::Sentence), Meadow::PlaceOfWords(pen.size), Align::Center,
                 Fit::Sentence);
    } else if (_grid.axis == 1) {
        Meadow::DrawBelow(pen, pen.size.y - float(ContentLength(1)));
    }
}
