/*
 * Turns a laid-out text into one picture around its ink. Letter walks the lines, cells and glyphs,
 * and Stamps gathers a stamp for each visible glyph while it grows the box of ink. The drawing is
 * put off: the stamps move into a recipe for Bitmaps, and when that runs, Render presses first the
 * edges and then the letters through Press. The stamps hold the fonts, so the recipe doesn't need
 * the layout any more.
 */
#include "engine/draw/text/Lettering.h"

#include "engine/draw/Bitmaps.h"

namespace detail {
namespace {

/// A glyph at its pixel.
struct Stamp {
    Font* font;
    uint32_t glyph;
    Font::MaskLook look;
    int32_t x, y;
    Rgba color;
};

struct Stamps {
    std::shared_ptr<Fonts> fonts;
    std::vector<Stamp> all;
    Box ink;

    void Add(const ShapedText::Cell& cell, const ShapedText::Glyph& glyph, Vector2 origin, float scale, float edge) {
        if (glyph.ink.IsEmpty() || cell.mark.color.a == 0) return;
        const Vector2 place = origin + glyph.place * scale;
        // Sideways a glyph is placed to a quarter of a pixel, up and down to a whole one. At 10.3
        // there are 41 quarters: pixel 10 and quarter 1. This also works left of 0, where -1
        // quarter is pixel -1 and quarter 3.
        const int32_t quarters = Round(place.x * 4), y = Round(place.y);
        const Font::MaskLook look{cell.mark.size * scale, edge, quarters & 3, cell.mark.isBold};
        all.push_back({cell.font, glyph.id, look, quarters >> 2, y, cell.mark.color});
        const float margin = edge + 1.5f;  // hinting moves strokes
        const Vector2 corner = Vector2{place.x, float(y)} + glyph.ink.Corner() * scale;
        const Vector2 opposite = corner + glyph.ink.Size() * scale;
        ink = ink | Box{Floor(corner.x - margin), Floor(corner.y - margin), Ceil(opposite.x + margin),
                        Ceil(opposite.y + margin)};
    }
};

/// Two channels at once; 255 is 1.
Pixel Scaled(Pixel pixel, uint32_t factor) {
    const auto half = [&](uint32_t two) {
        // The two channels lie 16 bits apart, and 255 * 255 + 128 still fits into 16 bits, so
        // neither spills into the other. Adding the high byte before the last shift divides by 255
        // with rounding: 200 * 100 gives 20128, then 20206, then 78.
        const uint32_t product = (two & 0xff00ff) * factor + 0x800080;
        return (product + (product >> 8 & 0xff00ff)) >> 8 & 0xff00ff;
    };
    return half(pixel) | half(pixel >> 8) << 8;
}

/// Calls `put` with each pixel of the bitmap that one layer of a stamp covers, by how much, and its own colour, if any.
template <class Put>
void Press(Bitmap& bitmap, Box ink, const Stamp& stamp, std::vector<uint8_t> Font::Mask::* layer, Put put) {
    const Font::Mask& mask = stamp.font->MaskOf(stamp.glyph, stamp.look);
    const Box place = mask.box.Moved(stamp.x - ink.left, stamp.y - ink.top), seen = place & bitmap.Whole();
    if (seen.IsEmpty()) return;
    for (int32_t y = seen.top; y < seen.bottom; ++y) {
        // The mask's rows keep their full width even where the bitmap cuts them off, so the offset
        // is counted from `place`, not from `seen`. The colours share it.
        const uint8_t* covers = (mask.*layer).data() + (y - place.top) * place.Width() + (seen.left - place.left);
        const Pixel* colors = mask.colors.empty() ? nullptr : &mask.colors[size_t(covers - (mask.*layer).data())];
        Pixel* pixels = bitmap.Row(y) + seen.left;
        for (int32_t x = 0, width = seen.Width(); x < width; ++x) {
            if (covers[x] > 0) put(pixels[x], covers[x], colors ? colors + x : nullptr);
        }
    }
}

/// All edges first, so that none lies on its neighbour's letter.
void Render(Bitmap& bitmap, const Stamps& stamps, Rgba edgeColor) {
    for (const Stamp& stamp : stamps.all) {
        // Letter gives every stamp the same edge, so the first without one means that there are
        // none.
        if (stamp.look.edge == 0) break;
        const Pixel ink = PixelOf(edgeColor * Rgba{.a = stamp.color.a});
        Press(bitmap, stamps.ink, stamp, &Font::Mask::edge, [ink](Pixel& pixel, uint8_t cover, const Pixel*) {
            // Where edges overlap, the stronger one stays instead of both adding up, which would
            // show as a seam in a translucent edge.
            pixel = std::max(pixel, cover == 255 ? ink : Scaled(ink, cover));
        });
    }
    for (const Stamp& stamp : stamps.all) {
        const Pixel color = PixelOf(stamp.color);
        Press(bitmap, stamps.ink, stamp, &Font::Mask::letter, [color](Pixel& pixel, uint8_t cover, const Pixel* own) {
            const Pixel above = own ? *own : cover == 255 ? color : Scaled(color, cover);
            pixel = above >= 0xff000000 ? above : above + Scaled(pixel, 255 - (above >> 24));
        });
    }
}

/// Where a text stands in its box, from 0 to 1.
Vector2 SidesOf(Align align) {
    switch (align) {
        case Align::Left: return {0, 0.5f};
        case Align::Center: return {0.5f, 0.5f};
        case Align::Right: return {1, 0.5f};
        case Align::TopLeft: return {0, 0};
        case Align::Top: return {0.5f, 0};
        case Align::TopRight: return {1, 0};
    }
    return {};
}

}  // namespace

PlacedPicture Letter(const TextLayout& layout, Rgba edgeColor, Vector2 box, Align align, float pixelsPerUnit) {
    const Vector2 sides = SidesOf(align);
    // The free space times the side: a text 60 wide, centred in a box of 100 at 2 pixels per unit,
    // starts at 40. A centred text larger than its box hangs out equally at both ends.
    const Vector2 corner = (box - layout.Size() * layout.Scale()) * sides * pixelsPerUnit;
    const float scale = layout.Scale() * pixelsPerUnit;
    Stamps stamps{layout.Shaped().UsedFonts()};
    stamps.all.reserve(layout.Shaped().Cells().size());
    for (const TextLayout::Line& line : layout.Lines()) {
        const float baseline = float(Round(corner.y + layout.BaselineOf(line) * scale));
        for (const auto [cell, x] : layout.Place(line, sides.x)) {
            for (const ShapedText::Glyph& glyph : layout.Shaped().GlyphsOf(*cell)) {
                stamps.Add(*cell, glyph, {corner.x + x * scale, baseline}, scale, layout.Edge() * scale);
            }
        }
    }
    // Taken before the stamps move into the recipe, after which they must not be read.
    const Box ink = stamps.ink;
    if (ink.IsEmpty()) return {};
    auto recipe = [stamps = std::move(stamps), edgeColor](Bitmap& bitmap) { Render(bitmap, stamps, edgeColor); };
    const Picture picture = Bitmaps::LetExpire(Bitmaps::Add(ink.Width(), ink.Height(), std::move(recipe)));
    return {picture, {float(ink.left), float(ink.top), float(picture.width), float(picture.height)}};
}

}  // namespace detail
