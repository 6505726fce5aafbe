#include "client/ui/framework/lists/FitToRow.h"

#include <algorithm>

#include "engine/widgets/CellList.h"

void FitToRow(GameObject& window, CellList& row, float leastWidth, float mostWidth) {
    row.cellSize.x = 0;  // as the template says
    const Rect first = row.PlaceOfLine(0), last = row.PlaceOfLine(std::max(row.Count() - 1, 0));
    const float needed = last.x + last.width + first.x, beside = window.Size().x - row.Object().Size().x;
    Layout layout = window.GetLayout();
    layout.size.x = std::clamp(needed + beside, leastWidth, mostWidth);
    if (row.Count() == 1) row.cellSize.x = first.width + layout.size.x - needed - beside;
    window.SetLayout(layout);
}
