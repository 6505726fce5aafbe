#pragma once

#include "engine/canvas/Widget.h"

class Label;

/// Behind the letters of the label beside it, and as wide as they are, so that they can be read on any picture.
class Nameplate : public Widget {
public:
    std::string surface = "chip";

    void OnAwake() override;
    void Draw(const Pen& pen) override;
    bool IsDrawnFirst() const override { return true; }

    FIELDS(Nameplate, surface);

private:
    Ref<Label> _label;
};
