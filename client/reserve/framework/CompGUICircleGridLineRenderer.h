#pragma once

#include "client/ui/framework/scene/CompGUILinearGridLineRenderer.h"

/// Fans grid lines out from its middle: clockwise, with 0 degrees straight down.
class CompGUICircleGridLineRenderer : public GridLineRenderer {
public:
    int32_t lineLength = 50;
    float angleMin = 0, angleMax = 360;

private:
    void PlaceLine(GameObject& line, int32_t index) const override;

    FIELDS(CompGUICircleGridLineRenderer, lineLength, angleMin, angleMax);
};
