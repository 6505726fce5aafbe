/*
 * Makes grey and tiled copies of pictures by adding a bitmap whose painter computes the pixels
 * from the source later. A request first resolves its source, then looks for an earlier answer in
 * a memo, and derives a new bitmap only if that answer is empty or no longer usable. The memos
 * hold handles, which can outlive their bitmaps, so each is tried before it is given out.
 */
#include "engine/draw/Filters.h"

#include "engine/draw/Bitmaps.h"
#include "engine/draw/Memo.h"

using namespace detail;

namespace {

Memo<Picture, 1> greyed;
Memo<Picture, 5> repeated;

// The weights add up to 256, so white stays white: 255 * 256 >> 8 is 255.
uint32_t Brightness(uint32_t red, uint32_t green, uint32_t blue) { return (red * 77 + green * 150 + blue * 29) >> 8; }

/// `pixelAt(finished source, x, y)` gives each pixel, once they are needed.
Picture Derive(Bitmap& source, int32_t width, int32_t height, auto pixelAt) {
    // The painter holds a shared pointer because the source must still exist when the pixels are
    // made.
    return Bitmaps::LetExpire(Bitmaps::Add(width, height, [kept = source.shared_from_this(), pixelAt](Bitmap& made) {
        const Bitmap& finished = kept->Finish();
        for (int32_t y = 0; y < made.Height(); ++y) {
            for (int32_t x = 0; x < made.Width(); ++x) made.Row(y)[x] = pixelAt(finished, x, y);
        }
    }));
}

}  // namespace

Rgba Greyed(Rgba color) {
    const auto grey = uint8_t(Brightness(color.r, color.g, color.b));
    return {grey, grey, grey, color.a};
}

// All parts of one bitmap share its grey twin.
Picture Greyed(const Picture& picture) {
    Bitmap* source = Bitmaps::Use(picture);
    if (!source) return {};
    Picture& whole = greyed.At({}, {picture.serial});
    if (!Bitmaps::Use(whole)) {
        whole = Derive(*source, source->Width(), source->Height(), [](const Bitmap& from, int32_t x, int32_t y) {
            const Pixel pixel = from.Row(y)[x];
            // Alpha stays, and the multiplication copies the grey to the three colour channels:
            // 0x40 becomes 0x404040.
            return (pixel & 0xff000000) | Brightness(pixel >> 16 & 255, pixel >> 8 & 255, pixel & 255) * 0x010101;
        });
    }
    return whole.Part(picture.left, picture.top, picture.width, picture.height);
}

Picture TiledTwice(const Picture& picture) {
    Bitmap* source = Bitmaps::Use(picture);
    if (!source) return {};
    const Box part = PartOf(picture) & source->Whole();
    if (part.IsEmpty()) return {};
    Picture& made =
        repeated.At({}, {picture.serial, Bits(part.left), Bits(part.top), Bits(part.right), Bits(part.bottom)});
    if (Bitmaps::Use(made)) return made;
    return made =
               Derive(*source, 2 * part.Width(), 2 * part.Height(), [part](const Bitmap& from, int32_t x, int32_t y) {
                   // In a part 10 pixels wide, x = 13 takes column 3 again.
                   return from.Row(part.top + y % part.Height())[part.left + x % part.Width()];
               });
}
