#pragma once

#include "engine/canvas/Widget.h"

class Gauge : public Widget {
public:
    float value = 0, max = 1;
    std::string text;
    std::string color = "leaf";  // honey, leaf, berry, sky or lilac

    /// The groove with this share of it filled.
    static void DrawBar(const Pen& pen, Rect place, float share, std::string_view color);

    Vector2 WantedSize(float width = 0) const override;
    void Draw(const Pen& pen) override;

    FIELDS(Gauge, value, max, text, color);
};
