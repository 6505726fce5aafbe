#pragma once

#include "engine/draw/Picture.h"
#include "engine/view/Visual.h"

/// A picture that goes on to both sides, every second copy mirrored, and fills the view at least from bottom to top. It
/// lies behind all that has the usual order, and behind backdrops of a greater depth.
class Backdrop : public Component, public Visual {
public:
    Backdrop() { order = -100; }

    std::string picture;
    float height = 0;  // metres, with its middle at its object; 0: as high as the view, however near that is
    float depth = 1;   // its share of the camera's way: at 1 it moves like what stands at its object
    float way = 0;     // metres that it has scrolled to the left by itself

    void OnDisable() override;
    void OnDraw(Vector2 origin, float pixelsPerUnit, Rgba tint) override;

private:
    std::optional<float> Depth(float, const Camera&) const override { return -depth; }
    Rect Band(const Sight& sight) const;
    float ScrolledPixels(const Sight& sight) const;
    Picture MirrorOf(const Picture& original);

    Picture _original, _mirror;

    FIELDS(Backdrop, picture, height, depth, way, order, color);
};
