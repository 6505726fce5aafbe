#pragma once

#include <cstdint>
#include <vector>

#include "engine/draw/Rgba.h"
#include "engine/math/Rect.h"

/// A handle of a picture, or of a part of one. It may outlive the picture: then it is false and draws nothing.
struct Picture {
    int32_t width = 0, height = 0;
    int32_t left = 0, top = 0;  // of a part, in the whole
    uint32_t slot = 0, serial = 0;

    explicit operator bool() const;
    Vector2 Size() const { return {float(width), float(height)}; }
    /// Cut to this picture. Its neighbours never shine into a part, so parts need no room between them.
    Picture Part(int32_t x, int32_t y, int32_t partWidth, int32_t partHeight) const;

    bool operator==(const Picture&) const = default;
};

/// A picture and where it belongs, in pixels from the left upper corner of what it was made for.
struct PlacedPicture {
    Picture picture;
    Rect place;
};

/// Row by row from the top.
struct Pixels {
    int32_t width = 0, height = 0;
    std::vector<Rgba> colors;

    Rgba At(int32_t x, int32_t y) const { return colors[size_t(y) * size_t(width) + size_t(x)]; }
    bool operator==(const Pixels&) const = default;
};
