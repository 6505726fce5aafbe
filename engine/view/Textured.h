#pragma once

#include <string_view>

#include "engine/draw/Picture.h"

/// A visual that shows a window of its picture: one tile of a sheet, or a pattern that scrolls. Both values are shares
/// of the picture, from its left bottom, and the picture repeats beyond its edges.
class Textured {
public:
    virtual ~Textured() = default;

    Vector2 textureScale{1, 1};  // at most 1
    Vector2 textureOffset;

protected:
    /// Made so that the window is at least so high.
    Picture LoadWindow(std::string_view picture, float pixels) const;
};
