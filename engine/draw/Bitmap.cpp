#include "engine/draw/Bitmap.h"

#include <utility>

namespace detail {

Pixel PixelOf(Rgba color) {
    const Rgba dimmed = color * Rgba{color.a, color.a, color.a};
    return Pixel(dimmed.a) << 24 | Pixel(dimmed.r) << 16 | Pixel(dimmed.g) << 8 | dimmed.b;
}

Rgba ColorOf(Pixel pixel) {
    const uint32_t alpha = pixel >> 24;
    if (alpha == 255) return Rgba::Hex(pixel);
    if (alpha == 0) return {0, 0, 0, 0};
    const auto channel = [&](int shift) { return uint8_t(((pixel >> shift & 255) * 255 + alpha / 2) / alpha); };
    return {channel(16), channel(8), channel(0), uint8_t(alpha)};
}

Bitmap::Bitmap(int32_t width, int32_t height, Recipe recipe)
    : _width(std::clamp(width, 1, kLongestSide)),
      _height(std::clamp(height, 1, kLongestSide)),
      _recipe(std::move(recipe)) {}

Bitmap& Bitmap::Finish() {
    if (!_pixels.empty()) return *this;
    _pixels.resize(size_t(Stride()) * size_t(_height + 1));
    if (const Recipe recipe = std::exchange(_recipe, nullptr)) recipe(*this);
    FindCore();
    return *this;
}

Pixels Bitmap::Read(Box part) const {
    Pixels pixels{part.Width(), part.Height(), std::vector<Rgba>(size_t(part.Area()))};
    Rgba* next = pixels.colors.data();
    for (int32_t y = part.top; y < part.bottom; ++y) {
        next = std::transform(Row(y) + part.left, Row(y) + part.right, next, ColorOf);
    }
    return pixels;
}

void Bitmap::Write(const Pixels& pixels) {
    for (int32_t y = 0; y < std::min(_height, pixels.height); ++y) {
        const Rgba* first = pixels.colors.data() + ptrdiff_t(y) * pixels.width;
        std::transform(first, first + std::min(_width, pixels.width), Row(y), PixelOf);
    }
}

bool Bitmap::IsOpaque(Box part) const {
    if ((part & Whole()) != part) return false;
    Pixel common = ~0u;
    for (int32_t y = part.top; y < part.bottom; ++y) {
        for (int32_t x = part.left; x < part.right; ++x) common &= Row(y)[x];
    }
    return common >> 24 == 255;
}

void Bitmap::FindCore() {
    Box core{_width / 2, _height / 2, _width / 2 + 1, _height / 2 + 1};
    if (!IsOpaque(core)) return;
    // A side that has met a hole would meet it again, so it rests.
    bool left = true, top = true, right = true, bottom = true;
    while (left || top || right || bottom) {
        core.left -= left = left && IsOpaque({core.left - 1, core.top, core.left, core.bottom});
        core.right += right = right && IsOpaque({core.right, core.top, core.right + 1, core.bottom});
        core.top -= top = top && IsOpaque({core.left, core.top - 1, core.right, core.top});
        core.bottom += bottom = bottom && IsOpaque({core.left, core.bottom, core.right, core.bottom + 1});
    }
    _core = core;
}

}  // namespace detail
