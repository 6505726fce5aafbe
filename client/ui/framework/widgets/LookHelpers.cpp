/*
 * Clamps a gauge's value to 0 to 1 and maps it linearly to an image's fill: with a range of 0.25
 * to 0.75, one half fills 0.5.
 */
#include "client/ui/framework/widgets/LookHelpers.h"

#include <algorithm>

#include "engine/math/VectorMath.h"

COMPONENT(CompGUIGrayScale);
COMPONENT(JEmptyGraphic);
COMPONENT(JGuiCircleSlider);

void JGuiCircleSlider::SetNormalizedValue(float value) {
    normalizedValue = Clamp01(value);
    Refresh();
}

void JGuiCircleSlider::Refresh() {
    if (circleFillImage) circleFillImage->fill = LerpUnclamped(range.x, range.y, normalizedValue);
}
