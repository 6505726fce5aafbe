#pragma once

#include <cmath>
#include <functional>

#include "engine/canvas/Arranger.h"
#include "engine/canvas/Canvas.h"
#include "engine/widgets/HasRows.h"
#include "engine/widgets/ScrollView.h"

/// Any number of items, in as many cells as can be seen; kEndless also before the first, with indices below 0. It
/// scrolls sideways if it is only horizontal, else up and down. What happens in its cells makes no layout above it
/// arrange again.
class CellList : public ScrollView, public Arranger, public HasRows {
public:
    using Fill = std::function<void(GameObject& cell, int32_t index)>;
    /// CellByCell fills one a frame, until the list moves. A cell that waits for its turn takes no input.
    enum class Pace { AtOnce, CellByCell };
    static constexpr int32_t kEndless = INT32_MAX;

    Vector2 cellSize;     // 0: as the original; if that has none across the list, the cells of a line share the room
    int32_t columns = 0;  // cells in a line; 0: as many as fit
    float gap = 8;
    float gapInLine = -1;   // between the cells of one line; below 0: the same
    float roomAtEnd = 0;    // beyond the last line and the padding
    std::string emptyText;  // under a small dragon, when it shows no items

    /// The cells are copies of the original, which is hidden. Those that can be seen are filled before it returns, or,
    /// while the list does not run, before they are drawn. The position stays, as far as the new count allows.
    void Show(Ref<GameObject> original, int32_t count, Fill fill, Pace pace = Pace::AtOnce);
    /// Fills all cells again.
    void Refresh();
    /// Copies them anew, for who has changed the original.
    void RemakeCells();
    /// To where the item's line is the first, or as near as the end allows.
    void ScrollTo(int32_t index);

    int32_t Count() const { return _count; }
    Ref<GameObject> Original() const { return _original; }
    int32_t IndexOf(const GameObject& inCell) const override;
    /// Empty while the item is out of sight.
    Ref<GameObject> CellOf(int32_t index) const;
    /// Of the first cell in the item's line, while the list stands at its beginning.
    Rect PlaceOfLine(int32_t index) const;

    void Draw(const Pen& pen) override;
    void OnAwake() override;
    void OnEnable() override;
    void OnLateFrame() override;

    FIELDS(CellList, cellSize, columns, gap, gapInLine, roomAtEnd, emptyText);

protected:
    void Arrange() override { ShowPosition(); }
    bool IsEndless() const override { return _count == kEndless; }
    bool HasChanged() const override { return _mustPlaceAgain || MeasureGrid() != _grid; }
    double ContentLength(int axis) const override;
    void ShowPosition() override;

private:
    static constexpr int32_t kNoItem = INT32_MIN;

    struct Cell {
        Ref<GameObject> object;
        Ref<CanvasGroup> fade;
        int32_t index = kNoItem;
        bool isStale = false;
    };

    /// Along is the way that it scrolls.
    struct Grid {
        int axis = 1;
        int32_t columns = 1;
        float along = 0, across = 0;  // of a cell
        float gap = 0, gapInLine = 0;
        float margin = 0;  // before the first cell of a line; where that is too broad, it gives way for the thumb

        double Pitch() const { return double(along) + gap; }
        double LineOf(int32_t index) const { return std::floor(double(index) / columns); }
        Rect PlaceOfCell(float start, int32_t column) const;
        bool operator==(const Grid&) const = default;
    };

    Grid MeasureGrid() const;
    void PlaceCells();
    void ShowItem(int32_t index, int32_t firstIndex);
    bool TakeTurnToFill();
    Cell& CellFor(int32_t index);
    void DestroyCells();
    void ShowEntrance();

    Ref<GameObject> _original;
    int32_t _count = 0;
    std::shared_ptr<Fill> _fill;  // shared with a call of it, which may replace it
    std::vector<Cell> _cells;
    Grid _grid;
    bool _isPlacing = false, _mustPlaceAgain = false;
    std::optional<Vector2> _pacedAt;  // its position, while it fills cell by cell
    int _pacedFrame = -1;             // in which it has last filled one so
    std::optional<float> _entrance;   // seconds since its first cells were shown, until all have come
    bool _hasEntered = false;
};
