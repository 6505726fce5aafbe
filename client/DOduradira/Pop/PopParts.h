#pragma once

#include "engine/widgets/Image.h"

class Button;
class Label;

/// Fills its parent with a colour, and keeps touches from what lies behind. Its clips fade it in and out.
class PopCover : public Widget {
public:
    Color color;

    void Draw(const Pen& pen) override { pen.Fill(pen.Whole(), color); }

    FIELDS(PopCover, color);
};

/// The ground of a small window that is placed by hand, with its ribbon, its close button and a dragon behind them.
class PopFrame : public Image {
public:
    Ref<Label> title;
    Ref<Button> closeButton;

    FIELDS(PopFrame, title, closeButton);
};
