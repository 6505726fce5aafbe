/*
 * Turns a styled text into cells and glyphs, ready to be broken into lines. The constructor parses
 * the markup, finds line starts, directions and fonts for the units, and cuts them into words that
 * can be shaped in one go. AddWord shapes a word and groups its glyphs into cells, each with its
 * range of _glyphs. CutAt drops cells from the end and adds an ellipsis by the same path.
 */
#include "engine/draw/text/ShapedText.h"

namespace detail {
namespace {

constexpr std::u16string_view kEllipsis = u"…";

/// Digits stand alone so that a counter's next value needs no new shaping; those in a keycap are one sign with it.
bool StandsAlone(std::u16string_view units, size_t at) {
    const char16_t unit = units[at];
    if (unit >= '0' && unit <= '9') return !units.substr(at + 1).starts_with(u'\ufe0f');
    return unit == ' ' || unit == '\n';
}

}  // namespace

ShapedText::ShapedText(std::string_view text, const TextStyle& style) : _face(style.face) {
    auto [units, marks] = MarkedText::Parse(text, style);
    // Line starts and directions come from the letters as given, before Choose may replace some.
    // It keeps the length, so all lists still match unit by unit.
    const std::vector<bool> lineStarts = FindLineStarts(units);
    const std::vector<Direction> directions = FindDirections(units);
    const std::vector<Font*> fonts = _fonts->Choose(units, _face);
    _cells.reserve(units.size());
    _glyphs.reserve(units.size());
    for (size_t first = 0, end; first < units.size(); first = end) {
        end = first + 1;
        // A change of colour doesn't end a word, so letters can still join across it; a cell takes
        // the colour of its first unit.
        while (end < units.size() && !StandsAlone(units, first) && !StandsAlone(units, end) && !lineStarts[end] &&
               fonts[end] == fonts[first] && directions[end].level == directions[first].level &&
               marks[end].size == marks[first].size && marks[end].isBold == marks[first].isBold) {
            ++end;
        }
        AddWord(std::u16string_view(units).substr(first, end - first),
                {.font = fonts[first], .direction = directions[first], .mayBeginLine = lineStarts[first]},
                std::span(marks).subspan(first));
    }
}

std::span<const ShapedText::Glyph> ShapedText::GlyphsOf(const Cell& cell) const {
    return std::span(_glyphs).subspan(cell.firstGlyph, cell.endGlyph - cell.firstGlyph);
}

float ShapedText::CapitalHeight() const {
    const Font* font = _fonts->Main(_face);
    return font ? font->CapitalHeight() : 0;
}

void ShapedText::CutAt(size_t cell) {
    // A copy, as the resize may drop this cell. There must be at least one; at 0 the first lends
    // its look though it goes too.
    const Cell last = _cells[cell > 0 ? cell - 1 : 0];
    const uint8_t level = last.direction.paragraph;
    _cells.resize(cell);
    AddWord(kEllipsis, {.font = EllipsisFont(), .direction = {level, level}}, {&last.mark, 1});
}

float ShapedText::EllipsisWidth(const Cell& after) const {
    float width = after.mark.isBold ? kBoldness : 0;
    if (Font* font = EllipsisFont()) {
        for (const Font::Glyph& glyph : font->Shape(kEllipsis, false)) width += glyph.advance;
    }
    return width * after.mark.size;
}

void ShapedText::AddWord(std::u16string_view word, const Cell& look, std::span<const MarkedText::Mark> marks) {
    const size_t firstCell = _cells.size();
    const auto addCell = [&](size_t unit) {
        const auto glyph = uint32_t(_glyphs.size());
        _cells.push_back({marks[unit], look.font, glyph, glyph, 0, word[unit], look.direction, false});
    };
    if (look.font && word != u"\n") {
        const float size = marks[0].size, boldness = marks[0].isBold ? kBoldness : 0;
        std::optional<uint32_t> unit;
        for (const Font::Glyph& glyph : look.font->Shape(word, look.IsRightToLeft())) {
            // Glyphs that name the same unit share a cell, so an accent stays with its letter.
            if (unit != glyph.unit) addCell(*(unit = glyph.unit));
            Cell& cell = _cells.back();
            const Rect ink = glyph.ink;
            _glyphs.push_back({glyph.id,
                               Vector2{cell.width, 0} + glyph.offset * size,
                               {ink.x * size, ink.y * size, (ink.width + boldness) * size, ink.height * size}});
            ++cell.endGlyph;
            // Glyphs without an advance get no extra width, or a bold accent would push the next
            // letter away.
            if (glyph.advance > 0) cell.width += (glyph.advance + boldness) * size;
        }
    }
    // A line feed, or a word without a font, still needs a cell, so that a line can end there and
    // a caret can find it.
    if (_cells.size() == firstCell) addCell(0);
    // Glyphs from right to left come in the order seen, so the cells are turned back into reading
    // order; their ranges in _glyphs stay valid. Only then is it known which cell is the first and
    // may begin a line.
    if (look.IsRightToLeft()) std::reverse(_cells.begin() + ptrdiff_t(firstCell), _cells.end());
    _cells[firstCell].mayBeginLine = look.mayBeginLine;
}

Font* ShapedText::EllipsisFont() const {
    std::u16string units(kEllipsis);
    return _fonts->Choose(units, _face).front();
}

}  // namespace detail
