#pragma once

#include "engine/draw/DrawList.h"

namespace detail {

/// Blends a command into a box within its bounds. A pixel comes out the same whatever the box is.
/// The pixels just right of the box are written back unchanged, so two threads must not share a row.
void Blend(Bitmap& target, const Command& command, Box box);

/// The pixels in which a command hides all that lies below.
Box CoverOf(const Command& command);

}  // namespace detail
