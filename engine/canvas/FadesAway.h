#pragma once

#include <span>

#include "engine/canvas/Widget.h"
#include "engine/draw/Picture.h"

/// Lets its object, with all below it, fade when that is hidden or destroyed at once. What is left behind takes no
/// touches, and isn't in inspected pictures.
class FadesAway : public Widget {
public:
    float seconds = 0.13f;
    float smallest = 1;      // the scale to which it shrinks about its middle
    Color veil{0, 0, 0, 0};  // goes with it, over all that lies behind

    /// For another widget of its object, some of which does not belong to the picture: what that draws from here on
    /// does.
    void Begin();
    /// In the last frame.
    bool WasSeen() const;

    void Draw(const Pen&) override { Begin(); }
    void DrawOver(const Pen&) override;
    void OnDisable() override;
    bool IsDrawnFirst() const override { return true; }

    FIELDS(FadesAway, seconds, smallest, veil);

private:
    int _begun = 0, _drawn = 0;   // in which frame
    size_t _first = 0, _end = 0;  // of its commands
    int32_t _layer = 0, _order = 0;
};

namespace detail {

struct Leaving {
    PlacedPicture shown;
    float seconds, smallest;
    Color veil;
    int32_t layer, order;  // of the canvas on which it was
    double since = 0;      // 0: not yet seen so, as when closing it has cost time

    float Share() const;
    void Draw() const;
};

/// What the drawing of all canvases tells them, and asks of them.
struct Afterimages {
    static void BeginFrame();
    static void BeginCanvas(int32_t layer, int32_t order);
    static std::span<const Leaving> Present();
};

}  // namespace detail
