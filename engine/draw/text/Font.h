#pragma once

#include <memory>
#include <vector>

#include "engine/draw/Bitmap.h"
#include "engine/draw/Box.h"
#include "engine/draw/Memo.h"
#include "engine/math/Rect.h"

namespace detail {

/// One font file: HarfBuzz chooses and places its glyphs, FreeType draws them, and the results of both are kept.
class Font {
public:
    /// For a size of 1 with y down, so that one shaping serves all sizes and screens.
    struct Glyph {
        uint32_t id;
        uint32_t unit;  // where its letter begins in the word
        float advance;
        Vector2 offset;
        Rect ink;  // from its origin on the baseline
    };

    struct MaskLook {
        float size, edge;  // pixels
        int32_t quarter;   // of a pixel that it stands further right
        bool isBold;
    };
    struct Mask {
        Box box;                            // from the glyph's origin
        std::vector<uint8_t> letter, edge;  // how much of each pixel they cover; the edge includes the letter
        std::vector<Pixel> colors;          // of a sign that has its own
        bool isMade = false;
    };

    /// fonts/NAME in the content hides the system's file of that name. Null, and logged, if it is missing or broken.
    static std::unique_ptr<Font> Open(std::string_view systemPath, int32_t index);
    ~Font();

    bool Has(char32_t letter) const;
    float CapitalHeight() const { return _capitalHeight; }
    /// From left to right. Both answers hold until the next call.
    const std::vector<Glyph>& Shape(std::u16string_view word, bool isRightToLeft);
    const Mask& MaskOf(uint32_t glyph, MaskLook look);

private:
    struct Handles;

    explicit Font(std::unique_ptr<Handles> handles);
    Rect InkOf(uint32_t glyph) const;
    Mask Rasterise(uint32_t glyph, MaskLook look);
    Mask Shrink(uint32_t glyph, MaskLook look);

    std::unique_ptr<Handles> _handles;
    float _perUnit, _capitalHeight = 0.7f;
    Memo<std::vector<Glyph>, 1> _words;
    Memo<Mask, 5> _masks;
};

/// All faces are bold already; `<b>` adds this share of their size to the strokes.
inline constexpr float kBoldness = 0.04f;

}  // namespace detail
