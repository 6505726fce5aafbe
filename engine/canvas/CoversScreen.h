#pragma once

#include "engine/canvas/Arranger.h"

/// Its object covers the whole screen, wherever it lies, so that a room reaches the screen's edges, and what lies in it
/// can follow them.
class CoversScreen : public Component, public Arranger {
public:
    FIELDS(CoversScreen);

protected:
    void Arrange() override;
    bool HasChanged() const override { return ScreenInParent(Object()) != PlaceInParent(Object()); }
};
