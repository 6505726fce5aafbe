#pragma once

#include <functional>
#include <memory>
#include <vector>

#include "engine/draw/Box.h"
#include "engine/draw/Picture.h"

namespace detail {

/// 0xAARRGGBB, the colours multiplied with the alpha.
using Pixel = uint32_t;

Pixel PixelOf(Rgba color);
Rgba ColorOf(Pixel pixel);

/// The pixels of a picture. Its recipe makes them when they are first needed, which without a window is mostly never.
class Bitmap : public std::enable_shared_from_this<Bitmap> {
public:
    using Recipe = std::function<void(Bitmap& clear)>;
    static constexpr int32_t kLongestSide = 8192;
    /// Loops take eight pixels at once and look one row down, so there is room to the right and below.
    static constexpr int32_t kSparePixels = 8;

    /// The sides are cut to what is possible, and are at least 1.
    Bitmap(int32_t width, int32_t height, Recipe recipe = {});

    int32_t Width() const { return _width; }
    int32_t Height() const { return _height; }
    Box Whole() const { return {0, 0, _width, _height}; }
    int32_t Stride() const { return _width + kSparePixels; }

    /// Follows the recipe, once. What stands below needs it.
    Bitmap& Finish();
    Pixel* Row(int32_t y) { return _pixels.data() + ptrdiff_t(y) * Stride(); }
    const Pixel* Row(int32_t y) const { return _pixels.data() + ptrdiff_t(y) * Stride(); }
    /// A large part around the middle through which nothing shines.
    Box Core() const { return _core; }
    Pixels Read(Box part) const;
    void Write(const Pixels& pixels);  // from the left upper corner, as far as there is room

private:
    bool IsOpaque(Box part) const;
    void FindCore();

    int32_t _width, _height;
    Recipe _recipe;
    std::vector<Pixel> _pixels;
    Box _core;
};

}  // namespace detail
