#pragma once

#include "engine/draw/Picture.h"
#include "engine/draw/text/TextLayout.h"

namespace detail {

/// One picture of a text in its box, no larger than its ink. None if it has none.
PlacedPicture Letter(const TextLayout& layout, Rgba edgeColor, Vector2 box, Align align, float pixelsPerUnit);

}  // namespace detail
