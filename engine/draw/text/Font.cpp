/*
 * Turns words into placed glyphs with HarfBuzz and glyphs into masks of pixels with FreeType. Open
 * gives both libraries the same bytes and accepts a font only if both can use it. Shape answers in
 * units of the font size, while MaskOf works in pixels and picks one of two ways: outlines are
 * rendered, painted signs are scaled down. Either result can get an ink edge and is kept under all
 * that it depends on. One buffer and one face, which remembers its last size, serve all calls, so
 * calls on the same font must not overlap.
 */
#include "engine/draw/text/Font.h"

#include <fmt/core.h>
#include <freetype/freetype.h>
#include <freetype/ftoutln.h>
#include <hb.h>

#include "engine/base/Log.h"
#include "engine/content/Content.h"

namespace detail {
namespace {

// A size above the limit gives an empty mask, but a wider edge is merely narrowed to the limit.
constexpr float kLargestSize = 1024, kWidestEdge = 32;  // pixels

hb_blob_t* ReadFile(std::string_view systemPath) {
    // Without a slash, rfind gives npos, and adding 1 wraps it to 0: the whole path is the name.
    const std::string_view name = systemPath.substr(systemPath.rfind('/') + 1);
    if (const std::optional<std::string> bytes = Content::Read(fmt::format("fonts/{}", name))) {
        // Duplicated, because `bytes` ends with this block while the blob lives as long as the
        // font.
        return hb_blob_create(bytes->data(), unsigned(bytes->size()), HB_MEMORY_MODE_DUPLICATE, nullptr, nullptr);
    }
    return hb_blob_create_from_file(std::string(systemPath).c_str());  // mapped: only what is used is read
}

/// Each pixel of the letter inks a disc, which is smaller where the pixel is covered less: so the edge stays smooth.
void AddEdge(Font::Mask& mask, float edge) {
    const int32_t reach = Ceil(edge), side = 2 * reach + 1, width = mask.box.Width();
    std::vector<int32_t> disc;
    // With an edge of 2 the disc holds 510 in the middle, 255 at distance 1, 0 at distance 2 and
    // -211 in the corners. A full pixel adds 255, so ink is solid up to distance 2 and 44 in the
    // corners; a pixel covered by 128 gives only 128 at distance 2.
    for (int32_t y = -reach; y <= reach; ++y) {
        for (int32_t x = -reach; x <= reach; ++x) disc.push_back(Round((edge - std::sqrt(float(x * x + y * y))) * 255));
    }
    mask.edge = mask.letter;
    // The caller has widened the box by Ceil(edge) on each side, and those margins are empty.
    // Leaving them out keeps the discs and the looks at neighbours inside the arrays.
    for (int32_t y = reach; y < mask.box.Height() - reach; ++y) {
        for (int32_t x = reach; x < width - reach; ++x) {
            const uint8_t* cover = mask.letter.data() + y * width + x;
            // The bitwise "and" is 255 only if the pixel and its four neighbours are all full.
            // Such a pixel lies inside the letter, and skipping it saves a whole disc.
            const bool isWithin = (*cover & cover[-1] & cover[1] & cover[-width] & cover[width]) == 255;
            if (*cover == 0 || isWithin) continue;
            for (int32_t row = 0; row < side; ++row) {
                uint8_t* ink = mask.edge.data() + (y - reach + row) * width + x - reach;
                const int32_t* rest = disc.data() + row * side;
                // The lower bound is the ink already there, so overlapping discs keep the
                // strongest value and don't add up.
                for (int32_t i = 0; i < side; ++i) ink[i] = uint8_t(std::clamp<int32_t>(rest[i] + *cover, ink[i], 255));
            }
        }
    }
}

// `end` is one past the last.
struct Part {
    uint32_t first, end;
};

/// What a pixel of a small picture stands for in a large one.
Part PartOf(int32_t pixel, int32_t pixels, uint32_t length) {
    // Going from 136 pixels to 20, pixel 0 stands for 0 to 5 and pixel 1 for 6 to 12, with no gap
    // or overlap. When a picture grows, both ends can fall together, so at least one pixel is
    // taken.
    const uint32_t first = uint32_t(pixel) * length / uint32_t(pixels);
    return {first, std::max(uint32_t(pixel + 1) * length / uint32_t(pixels), first + 1)};
}

Pixel MeanOf(const FT_Bitmap& painted, Part columns, Part rows) {
    std::array<uint32_t, 4> sums{};
    for (uint32_t row = rows.first; row < rows.end; ++row) {
        const uint8_t* bytes = painted.buffer + ptrdiff_t(row) * painted.pitch;
        for (uint32_t i = 4 * columns.first; i < 4 * columns.end; ++i) sums[i % 4] += bytes[i];
    }
    // Never 0, since PartOf gives at least one column and one row.
    const uint32_t count = (rows.end - rows.first) * (columns.end - columns.first);
    Pixel mean = 0;
    // The bytes come as blue, green, red, alpha, so alpha ends up in the top 8 bits. FreeType's
    // colours are already multiplied by alpha, which makes a plain mean right.
    for (size_t channel = 0; channel < 4; ++channel) mean |= Pixel(sums[channel] / count) << 8 * channel;
    return mean;
}

/// The Thai font lays a tone mark into the vowel sign above its letter, where it can't be read: it belongs on top.
void StackThaiMarks(std::vector<Font::Glyph>& glyphs) {
    constexpr float kGap = 0.04f;
    const auto isAbove = [](const Font::Glyph& glyph) {
        // A mark has no advance, and its ink begins more than half the font size above the
        // baseline; y points down, so that is below -0.5.
        return glyph.advance == 0 && glyph.offset.y + glyph.ink.y < -0.5f;
    };
    for (size_t i = 1; i < glyphs.size(); ++i) {
        const Font::Glyph& lower = glyphs[i - 1];
        Font::Glyph& upper = glyphs[i];
        if (!isAbove(lower) || !isAbove(upper)) continue;
        // If the lower ink begins at -0.9 and the upper is 0.2 high from -0.8, the offset becomes
        // -0.34: the upper ink ends at -0.94, one gap higher. The smaller value wins, so a mark
        // that is high enough stays. Going upwards in order lets a third mark rest on the moved
        // second.
        upper.offset.y = std::min(upper.offset.y, lower.offset.y + lower.ink.y - kGap - upper.ink.y - upper.ink.height);
    }
}

}  // namespace

struct Font::Handles {
    hb_blob_t* file = nullptr;
    hb_font_t* font = nullptr;
    hb_buffer_t* buffer = hb_buffer_create();
    FT_Library library = nullptr;
    FT_Face face = nullptr;
    // Spares setting the same size again; 0 is no size that Rasterise accepts, so the first one is
    // set.
    float sizeOfFace = 0;

    /// Its glyphs are pictures of one size, in colours.
    bool IsPainted() const { return !FT_IS_SCALABLE(face) && FT_HAS_COLOR(face) && face->num_fixed_sizes > 0; }

    // Also runs for a font that was only half opened, as these calls accept null. FreeType reads
    // straight from the blob's bytes, so the blob goes last.
    ~Handles() {
        FT_Done_FreeType(library);
        hb_buffer_destroy(buffer);
        hb_font_destroy(font);
        hb_blob_destroy(file);
    }
};

std::unique_ptr<Font> Font::Open(std::string_view systemPath, int32_t index) {
    auto handles = std::make_unique<Handles>();
    handles->file = ReadFile(systemPath);
    hb_face_t* face = hb_face_create(handles->file, unsigned(index));
    handles->font = hb_font_create(face);
    // HarfBuzz answers a broken file with an empty face, not with null, so the count of glyphs is
    // the test.
    const bool hasGlyphs = hb_face_get_glyph_count(face) > 0;
    // The font holds its own reference to the face.
    hb_face_destroy(face);
    unsigned length = 0;
    const auto* bytes = reinterpret_cast<const FT_Byte*>(hb_blob_get_data(handles->file, &length));
    // The order matters: the last test looks into the face, which exists only once FreeType has
    // opened it.
    if (hasGlyphs && FT_Init_FreeType(&handles->library) == 0 &&
        FT_New_Memory_Face(handles->library, bytes, length, index, &handles->face) == 0 &&
        (FT_IS_SCALABLE(handles->face) || handles->IsPainted())) {
        return std::unique_ptr<Font>(new Font(std::move(handles)));
    }
    Log::Warning(fmt::format("[Text] The font {} is {}.", systemPath, length > 0 ? "broken" : "missing"));
    return nullptr;
}

// _perUnit reads the member _handles, which has to be declared before it. In a font of 1000 units
// to the size, an advance of 500 becomes 0.5.
Font::Font(std::unique_ptr<Handles> handles)
    : _handles(std::move(handles)), _perUnit(1 / float(hb_face_get_upem(hb_font_get_face(_handles->font)))) {
    // The top of the "H" is negative because y points down. A font without that letter keeps 0.7.
    if (hb_codepoint_t id = 0; hb_font_get_nominal_glyph(_handles->font, 'H', &id)) _capitalHeight = -InkOf(id).y;
}

Font::~Font() = default;

bool Font::Has(char32_t letter) const {
    hb_codepoint_t id = 0;
    return hb_font_get_nominal_glyph(_handles->font, letter, &id);
}

const std::vector<Font::Glyph>& Font::Shape(std::u16string_view word, bool isRightToLeft) {
    std::vector<Glyph>& glyphs =
        _words.At({reinterpret_cast<const char*>(word.data()), 2 * word.size()}, {isRightToLeft});
    // Empty means not shaped yet, so a word that yields no glyphs is shaped anew each time.
    if (!glyphs.empty()) return glyphs;
    hb_buffer_t* buffer = _handles->buffer;
    hb_buffer_clear_contents(buffer);
    // Clusters count UTF-16 units from the word's start, and that is what Glyph::unit holds.
    hb_buffer_add_utf16(buffer, reinterpret_cast<const uint16_t*>(word.data()), int(word.size()), 0, -1);
    hb_buffer_set_direction(buffer, isRightToLeft ? HB_DIRECTION_RTL : HB_DIRECTION_LTR);
    hb_buffer_set_language(buffer, hb_language_from_string("und", -1));  // else that of the machine would count
    // Fills in only what is still unset, here the script, so direction and language must be set
    // before.
    hb_buffer_guess_segment_properties(buffer);
    // A caret must find room between "f" and "i".
    constexpr hb_feature_t kNoLigatures{HB_TAG('l', 'i', 'g', 'a'), 0, HB_FEATURE_GLOBAL_START, HB_FEATURE_GLOBAL_END};
    hb_shape(_handles->font, buffer, &kNoLigatures, 1);
    unsigned count = 0;
    const hb_glyph_info_t* infos = hb_buffer_get_glyph_infos(buffer, &count);
    const hb_glyph_position_t* places = hb_buffer_get_glyph_positions(buffer, nullptr);
    for (unsigned i = 0; i < count; ++i) {
        glyphs.push_back({infos[i].codepoint, infos[i].cluster, float(places[i].x_advance) * _perUnit,
                          Vector2{float(places[i].x_offset), -float(places[i].y_offset)} * _perUnit,
                          InkOf(infos[i].codepoint)});
    }
    // Done before the glyphs are first handed out, so the kept answer has its marks in place
    // already.
    if (hb_buffer_get_script(buffer) == HB_SCRIPT_THAI) StackThaiMarks(glyphs);
    return glyphs;
}

const Font::Mask& Font::MaskOf(uint32_t glyph, MaskLook look) {
    Mask& mask = _masks.At({}, {glyph, Bits(look.size), Bits(look.edge), Bits(look.quarter), look.isBold});
    if (!mask.isMade) mask = Rasterise(glyph, look);
    // Set after the assignment, which would overwrite it. Empty masks are marked too, so a space
    // or a glyph that failed isn't tried again in each frame.
    mask.isMade = true;
    return mask;
}

Rect Font::InkOf(uint32_t glyph) const {
    // HarfBuzz measures upwards from the baseline and gives a negative height: a bearing of 700
    // and a height of -700 become -0.7 and 0.7. Without extents the ink stays an empty rectangle.
    hb_glyph_extents_t ink{};
    hb_font_get_glyph_extents(_handles->font, glyph, &ink);
    return {float(ink.x_bearing) * _perUnit, -float(ink.y_bearing) * _perUnit, float(ink.width) * _perUnit,
            -float(ink.height) * _perUnit};
}

/// A painted sign, made smaller.
Font::Mask Font::Shrink(uint32_t glyph, MaskLook look) {
    const FT_Face face = _handles->face;
    if (FT_Select_Size(face, 0) != 0 || FT_Load_Glyph(face, glyph, FT_LOAD_COLOR) != 0) return {};
    const FT_Bitmap& painted = face->glyph->bitmap;
    if (painted.pixel_mode != FT_PIXEL_MODE_BGRA || painted.width == 0) return {};
    // y_ppem is in 64ths of a pixel. For a size of 24 and signs of 109 pixels the scale is about
    // 0.22, and a picture 136 wide becomes 30.
    const float scale = look.size * 64 / float(face->available_sizes[0].y_ppem);
    const auto scaled = [scale](auto length) { return Round(float(length) * scale); };
    const float edge = look.edge > 0 ? std::min(look.edge, kWidestEdge) : 0;
    // However small the sign, one pixel remains.
    const int32_t width = std::max(scaled(painted.width), 1), height = std::max(scaled(painted.rows), 1),
                  margin = Ceil(edge);
    Mask mask{Box{-margin, -margin, width + margin, height + margin}.Moved(scaled(face->glyph->bitmap_left),
                                                                           -scaled(face->glyph->bitmap_top))};
    mask.letter.resize(size_t(mask.box.Area()));
    mask.colors.resize(mask.letter.size());
    for (int32_t y = 0; y < height; ++y) {
        for (int32_t x = 0; x < width; ++x) {
            const auto at = size_t((y + margin) * mask.box.Width() + x + margin);
            mask.colors[at] = MeanOf(painted, PartOf(x, width, painted.width), PartOf(y, height, painted.rows));
            // Alpha serves as the cover, so AddEdge can treat a sign like a letter.
            mask.letter[at] = uint8_t(mask.colors[at] >> 24);
        }
    }
    if (edge > 0) AddEdge(mask, edge);
    return mask;
}

Font::Mask Font::Rasterise(uint32_t glyph, MaskLook look) {
    const FT_Face face = _handles->face;
    // Written as a negation so that a size that is not a number is refused too.
    if (!(look.size >= 1 && look.size <= kLargestSize)) return {};
    if (_handles->IsPainted()) return Shrink(glyph, look);
    // At 72 dots per inch a point is a pixel, and FreeType counts in 64ths: 20.5 becomes 1312.
    if (look.size != _handles->sizeOfFace && FT_Set_Char_Size(face, 0, Round(look.size * 64), 72, 72) != 0) return {};
    _handles->sizeOfFace = look.size;
    // Light hinting moves nothing sideways, so a word is as wide as it was measured.
    if (FT_Load_Glyph(face, glyph, FT_LOAD_TARGET_LIGHT | FT_LOAD_NO_BITMAP) != 0) return {};
    const FT_GlyphSlot slot = face->glyph;
    // Widens sideways only, by one pixel at a size of 25. This and the shift change the outline,
    // so both must come before rendering.
    if (look.isBold) FT_Outline_EmboldenXY(&slot->outline, Round(look.size * kBoldness * 64), 0);
    // A quarter of a pixel is 16 of the 64ths.
    FT_Outline_Translate(&slot->outline, look.quarter * 16, 0);
    if (FT_Render_Glyph(slot, FT_RENDER_MODE_NORMAL) != 0 || slot->bitmap.width == 0) return {};

    const float edge = look.edge > 0 ? std::min(look.edge, kWidestEdge) : 0;
    const int32_t width = int32_t(slot->bitmap.width), height = int32_t(slot->bitmap.rows), margin = Ceil(edge);
    // An edge of 2.4 gives a margin of 3, so a letter 10 wide gets a box of 16. FreeType counts
    // bitmap_top upwards, hence the minus.
    Mask mask{Box{-margin, -margin, width + margin, height + margin}.Moved(slot->bitmap_left, -slot->bitmap_top)};
    mask.letter.resize(size_t(mask.box.Area()));
    for (int32_t y = 0; y < height; ++y) {
        // Copied row by row, as the bitmap's rows may be padded; the margins keep their zeros.
        std::copy_n(slot->bitmap.buffer + y * slot->bitmap.pitch, width,
                    mask.letter.data() + (y + margin) * mask.box.Width() + margin);
    }
    if (edge > 0) AddEdge(mask, edge);
    return mask;
}

}  // namespace detail
