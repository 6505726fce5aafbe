/*
 * Shrinks what is on the screen and blurs the small copy. CaptureAndBlur does so in a routine once
 * the frame is drawn and hands the picture to a callback, while CaptureBehind passes the size and
 * the blur to Draw::Capture and returns its picture directly. Both use Blur, which sends the
 * pixels through OneDimensialBlur along the rows and then along the columns.
 */
#include "client/game/kit/JScreenCapture.h"

#include <algorithm>

#include "engine/draw/Draw.h"

COMPONENT(JScreenCapture);

namespace {

struct ColorSum {
    int32_t r = 0, g = 0, b = 0;

    void Add(Rgba color) { r += color.r, g += color.g, b += color.b; }
    void Subtract(Rgba color) { r -= color.r, g -= color.g, b -= color.b; }
    Rgba MeanOf(int32_t count) const {
        // Half the count is added to round to the nearest: a sum of 11 over 4 gives 13 / 4 = 3,
        // not 2.
        const auto mean = [count](int32_t sum) { return uint8_t((sum + count / 2) / count); };
        return {mean(r), mean(g), mean(b)};
    }
};

/// The pixels of `from` that one of `to` covers along an axis: at least one.
std::pair<int32_t, int32_t> CoveredBy(int32_t index, int32_t from, int32_t to) {
    // Shrinking 10 pixels to 4 gives the ranges 0 to 2, 2 to 5, 5 to 7 and 7 to 10, ends excluded,
    // so none is lost or counted twice. Growing 2 to 4 would leave some ranges empty, and MeanOf
    // would divide by zero; the max repeats a pixel instead.
    const int32_t first = index * from / to;
    return {first, std::max(first + 1, (index + 1) * from / to)};
}

}  // namespace

void JScreenCapture::CaptureAndBlur(Callback<Picture> callback, CaptureOptions options) {
    _capturing.Stop();
    _capturing = StartRoutine(CR_Capture(std::move(callback), options));
}

Routine JScreenCapture::CR_Capture(Callback<Picture> callback, CaptureOptions options) {
    co_await EndOfFrame();
    const Pixels blurred = Blur(Resize(Draw::Read(), options.resizeWidth, options.resizeHeight), options.blurRadius,
                                options.blurIterations);
    // The pixels are read and blurred by now, so this puts off only the making of the picture and
    // the callback.
    if (options.callbackOnNextFrame) co_await NextFrame();
    if (callback) callback(Draw::Make(blurred));
}

Picture JScreenCapture::CaptureBehind(const CaptureOptions& options) {
    return Draw::Capture(options.resizeWidth, options.resizeHeight,
                         [radius = options.blurRadius, iterations = options.blurIterations](Pixels screen) {
                             return Blur(std::move(screen), radius, iterations);
                         });
}

Pixels JScreenCapture::Resize(const Pixels& image, int32_t width, int32_t height) {
    if (image.colors.empty() || width < 1 || height < 1) return {};
    Pixels resized{width, height};
    resized.colors.reserve(size_t(width) * size_t(height));
    for (int32_t y = 0; y < height; ++y) {
        const auto [top, bottom] = CoveredBy(y, image.height, height);
        for (int32_t x = 0; x < width; ++x) {
            const auto [left, right] = CoveredBy(x, image.width, width);
            ColorSum sum;
            for (int32_t row = top; row < bottom; ++row) {
                for (int32_t column = left; column < right; ++column) sum.Add(image.At(column, row));
            }
            resized.colors.push_back(sum.MeanOf((bottom - top) * (right - left)));
        }
    }
    return resized;
}

Pixels JScreenCapture::Blur(Pixels image, int32_t radius, int32_t iterations) {
    for (int32_t i = 0; i < iterations; ++i) {
        // A pass along the rows and one along the columns make a square blur, at far less cost
        // than summing the square for each pixel.
        image = OneDimensialBlur(OneDimensialBlur(image, radius, true), radius, false);
    }
    return image;
}

// A running sum, so the radius costs nothing.
Pixels JScreenCapture::OneDimensialBlur(const Pixels& image, int32_t radius, bool horizontal) {
    // The result goes into a copy, because the sum later subtracts pixels as they were before the
    // blur.
    Pixels blurred = image;
    const int32_t lines = horizontal ? image.height : image.width, length = horizontal ? image.width : image.height;
    // In an image 100 wide, rows start 100 apart and step by 1, columns start 1 apart and step by
    // 100.
    const int32_t lineStep = horizontal ? image.width : 1, step = horizontal ? 1 : image.width;
    for (int32_t line = 0; line < lines; ++line) {
        const auto indexOf = [&](int32_t along) { return line * lineStep + std::clamp(along, 0, length - 1) * step; };
        ColorSum sum;
        for (int32_t along = -radius; along <= radius; ++along) sum.Add(image.colors[indexOf(along)]);
        for (int32_t along = 0; along < length; ++along) {
            blurred.colors[indexOf(along)] = sum.MeanOf(2 * radius + 1);
            sum.Subtract(image.colors[indexOf(along - radius)]);
            sum.Add(image.colors[indexOf(along + radius + 1)]);
        }
    }
    return blurred;
}
