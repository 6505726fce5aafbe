#pragma once

#include "engine/draw/text/Fonts.h"
#include "engine/draw/text/Markup.h"
#include "engine/draw/text/Unicode.h"

namespace detail {

/// A text as glyphs, before it is broken into lines. In units, at the full size of its style.
class ShapedText {
public:
    /// A letter with its accents, or letters that have grown together: what no line and no caret can part.
    struct Cell {
        MarkedText::Mark mark;
        Font* font;  // may be null, and then it has no glyphs
        uint32_t firstGlyph, endGlyph;
        float width;
        char16_t letter;  // its first unit
        Direction direction;
        bool mayBeginLine;

        bool IsRightToLeft() const { return direction.level % 2 == 1; }
        bool IsSpace() const { return letter == ' ' || letter == u'\u3000'; }
        bool IsDigit() const { return letter >= '0' && letter <= '9'; }
    };
    struct Glyph {
        uint32_t id;
        Vector2 place;  // from the left end of its cell's baseline
        Rect ink;       // from its place
    };

    ShapedText(std::string_view text, const TextStyle& style);

    /// In the order of reading.
    std::span<const Cell> Cells() const { return _cells; }
    std::span<const Glyph> GlyphsOf(const Cell& cell) const;
    /// As a share of the size.
    float CapitalHeight() const;
    /// Leaves out the cells from this one on, and ends with "…" in the look of the last that stays.
    void CutAt(size_t cell);
    /// How wide that "…" would be after a cell.
    float EllipsisWidth(const Cell& after) const;
    /// Whose fonts the cells point to.
    const std::shared_ptr<Fonts>& UsedFonts() const { return _fonts; }

private:
    void AddWord(std::u16string_view word, const Cell& look, std::span<const MarkedText::Mark> marks);
    Font* EllipsisFont() const;

    std::shared_ptr<Fonts> _fonts = Fonts::Current();
    Face _face;
    std::vector<Cell> _cells;
    std::vector<Glyph> _glyphs;
};

}  // namespace detail
