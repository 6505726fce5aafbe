/*
 * Keeps a set of image children in step with a sector count and styles them as dividing lines.
 * Refresh first matches the number of lines to the sectors, then hands each line to PlaceLine,
 * where the subclass decides its position. Clear destroys the children, and the linear version
 * also resets the sectors, so a later Refresh makes no lines.
 */
#include "client/ui/framework/scene/CompGUILinearGridLineRenderer.h"

#include "engine/widgets/Image.h"

COMPONENT(GridLineRenderer);
COMPONENT(CompGUILinearGridLineRenderer);

void GridLineRenderer::Refresh() {
    const int32_t count = sectorCount > 0 ? sectorCount + 1 : 0;
    // Empty references go first, because the loops below dereference the entries.
    std::erase(lineList, nullptr);
    while (std::ssize(lineList) < count) lineList.push_back(NewLine());
    for (; std::ssize(lineList) > count; lineList.pop_back()) Destroy(lineList.back()->Object());
    for (int32_t i = 0; i < count; ++i) {
        Image& line = *lineList[i];
        // A disabled edge line keeps its entry, so the indices of the others do not shift.
        line.SetEnabled(!(i == 0 && disableStartLine) && !(i == sectorCount && disableEndLine));
        line.color = lineColor;
        PlaceLine(line.Object(), i);
    }
}

void GridLineRenderer::Clear() {
    for (const Ref<Image>& line : std::exchange(lineList, {})) {
        if (line) DestroyNow(line->Object());
    }
}

Ref<Image> GridLineRenderer::NewLine() const {
    const Ref<Image> line = GameObject::Create("Line", Object())->AddComponent<Image>();
    line->Object().isPlacedByHand = true;
    line->picture = "fx/plain";
    line->keepsForm = false;
    return line;
}

void CompGUILinearGridLineRenderer::Clear() {
    GridLineRenderer::Clear();
    sectorCount = 0;
}

void CompGUILinearGridLineRenderer::PlaceLine(GameObject& line, int32_t index) const {
    const float share = float(index) / float(sectorCount), width = float(lineWidth), more = float(lineLengthOffset);
    line.SetLayout(axis == Axis::Horizontal ? Layout{.anchors{share, 0, 0, 1}, .size{width, more}}
                                            : Layout{.anchors{0, share, 1, 0}, .size{more, width}});
}
