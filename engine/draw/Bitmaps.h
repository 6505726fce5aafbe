#pragma once

#include "engine/draw/Bitmap.h"

namespace detail {

/// Owns what the handles of pictures mean.
struct Bitmaps {
    static constexpr uint32_t kFramesKept = 600;

    /// It stays until it is freed.
    static Picture Add(int32_t width, int32_t height, Bitmap::Recipe recipe);
    /// From now on it is also freed when it has not been used for a while.
    static Picture LetExpire(const Picture& picture);
    /// Null if it is gone. The pointer holds until the next frame begins.
    static Bitmap* Use(const Picture& picture);
    static void Free(const Picture& picture);

    static void BeginFrame();
    /// What expires, and was used neither in this frame nor in the one before.
    static void FreeUnused();
    static void FreeAll();
};

/// The pixels of its bitmap that a handle means.
constexpr Box PartOf(const Picture& picture) {
    return Box{0, 0, picture.width, picture.height}.Moved(picture.left, picture.top);
}

}  // namespace detail
