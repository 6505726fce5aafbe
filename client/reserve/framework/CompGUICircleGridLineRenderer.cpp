/*
 * Hangs each line by its top from the grid's pivot, then turns it.
 */
#include "client/reserve/framework/CompGUICircleGridLineRenderer.h"

#include "client/ui/framework/scene/CompGUILinearGridLineRenderer.h"

COMPONENT(CompGUICircleGridLineRenderer);

void CompGUICircleGridLineRenderer::PlaceLine(GameObject& line, int32_t index) const {
    const Vector2 middle = Object().GetLayout().pivot;
    line.SetLayout({.anchors{middle.x, middle.y, 0, 0}, .size{float(lineWidth), float(lineLength)}, .pivot{0.5f, 1}});
    const float angle = angleMin + float(index) * ((angleMax - angleMin) / float(sectorCount));
    line.SetLocalRotation(Quaternion::Euler({0, 0, -angle}));
}
