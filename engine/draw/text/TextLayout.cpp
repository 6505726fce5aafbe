/*
 * Breaks shaped text into lines and maps between bytes of the text and places in the layout. Break
 * calls TakeLine repeatedly, each time from where the last line says that the next begins, and
 * fills _lines and _size. Place puts a line's cells in the order seen, and CaretPlace and
 * PositionAt build on it. Both need at least one line, which Break leaves even for an empty text.
 */
#include "engine/draw/text/TextLayout.h"

#include <limits>

namespace detail {
namespace {

using Cell = ShapedText::Cell;

constexpr float kTolerance = 0.02f;  // so that a text fits the box that was measured for it, however floats round
constexpr float kRoomForTallLetters = 0.25f;

/// Arabic and Thai reach far above and below the line.
bool IsTall(const Cell& cell) {
    return (cell.letter >= 0x600 && cell.letter < 0x700) || (cell.letter >= 0xe00 && cell.letter < 0xe80);
}

}  // namespace

TextLayout::TextLayout(std::string_view text, const TextStyle& style, float width)
    : _shaped(text, style), _style(style), _bytes(text.size()) {
    // The marks are held to this range already; the style's own size serves lines without cells.
    _style.size = PossibleSize(style.size);
    Break(width);
}

float TextLayout::LineHeight(Face face, float size) { return size * (face == Face::Display ? 1.15f : 1.25f); }

float TextLayout::BaselineOf(const Line& line) const {
    // Undoes LineHeight to find the size of the line's largest letters: for a display face, 46 /
    // 1.15 is 40. Capitals then stand in the middle of the line.
    const float size = line.height / LineHeight(_style.face, 1);
    return line.top + (line.height + _shaped.CapitalHeight() * size) / 2;
}

std::vector<TextLayout::Placed> TextLayout::Place(const Line& line, float side) const {
    const std::span cells = _shaped.Cells().subspan(line.first, line.end - line.first);
    std::vector<uint8_t> levels(cells.size());
    std::ranges::transform(cells, levels.begin(), [](const Cell& cell) { return cell.direction.level; });
    std::vector<Placed> placed;
    placed.reserve(cells.size());
    float x = LeftOf(line, side);
    for (const int32_t index : OrderSeen(levels)) {
        placed.push_back({&cells[size_t(index)], x});
        x += placed.back().cell->width;
    }
    return placed;
}

// A caret stands at the end of the letter before it, where the next one will mostly appear.
Vector2 TextLayout::CaretPlace(size_t byte) const {
    const std::span cells = _shaped.Cells();
    // The search needs bytes that never fall from one cell to the next. The caret stands before
    // the cell found.
    const size_t index = size_t(
        std::ranges::partition_point(cells, [&](const Cell& cell) { return cell.mark.byte < byte; }) - cells.begin());
    const Line& line =
        *std::find_if(_lines.begin(), _lines.end() - 1, [&](const Line& one) { return index < one.next; });
    const bool isAtStart = index == line.first;
    for (const auto [cell, x] : Place(line)) {
        // Except at the line's start, this seeks the cell before the caret. The min draws a caret
        // among hanging spaces back to the line's last cell.
        if (size_t(cell - cells.data()) + !isAtStart != std::min(index, line.end)) continue;
        // From left to right, that is the cell's left edge at the line's start and its right edge
        // elsewhere; from right to left, the reverse.
        return {cell->IsRightToLeft() == isAtStart ? x + cell->width : x, line.top};
    }
    return {LeftOf(line, 0), line.top};
}

size_t TextLayout::PositionAt(Vector2 place) const {
    const Line& line = *std::find_if(_lines.begin(), _lines.end() - 1,
                                     [&](const Line& one) { return place.y < one.top + one.height; });
    // The place behind a line that was broken without a space belongs to the next one.
    const size_t last = line.end == line.next && &line != &_lines.back() ? line.end - 1 : line.end;
    size_t nearest = line.first;
    float distance = std::abs(CaretPlace(ByteOf(line.first)).x - place.x);
    for (const auto [cell, x] : Place(line)) {
        const size_t after = size_t(cell - _shaped.Cells().data()) + 1;
        const float own = std::abs((cell->IsRightToLeft() ? x : x + cell->width) - place.x);
        if (own >= distance || after > last) continue;
        nearest = after;
        distance = own;
    }
    return ByteOf(nearest);
}

void TextLayout::Break(float width) {
    const std::span cells = _shaped.Cells();
    // Cells are measured at full size, so the width is scaled up instead: 100 at scale 0.5 with an
    // edge of 2 leaves 196.02.
    const float room = width > 0 ? width / _scale - 2 * Edge() + kTolerance : std::numeric_limits<float>::infinity();
    _lines.clear();
    _size = {};
    _hasBrokenWord = false;
    for (size_t first = 0;; first = _lines.back().next) {
        Line line = TakeLine(first, room);
        const std::span own = cells.subspan(line.first, line.end - line.first);
        float size = own.empty() ? _style.size : 0;
        for (const Cell& cell : own) size = std::max(size, cell.mark.size);
        line.height = LineHeight(_style.face, size);
        line.top = _size.y + (first > 0 && std::ranges::any_of(own, IsTall) ? kRoomForTallLetters * size : 0);
        line.isRightToLeft = first < cells.size() && cells[first].direction.paragraph % 2 == 1;
        _size = {std::max(_size.x, line.width + 2 * Edge()), line.top + line.height};
        _lines.push_back(line);
        // A line feed at the very end opens one more, empty line, so "a" and a line feed make two.
        if (line.next == cells.size() && (first == line.next || cells.back().letter != '\n')) return;
    }
}

TextLayout::Line TextLayout::TakeLine(size_t first, float room) {
    const std::span cells = _shaped.Cells();
    Line inked{first, first};  // up to the last cell that is no space
    std::optional<Line> atLastBreak;
    float width = 0;
    size_t at = first;
    for (; at < cells.size() && cells[at].letter != '\n'; ++at) {
        inked.next = at;
        // Keeps the line as it would be if it ended before this cell. With cells 10 wide and room
        // for 35, "ab cd" overflows at "c" and falls back to "ab", 20 wide, with `next` at 3.
        if (cells[at].mayBeginLine && inked.end > first) atLastBreak = inked;
        width += cells[at].width;
        if (cells[at].IsSpace()) continue;
        // The first cell is taken however wide it is, or the loop in Break would never move on.
        if (width > room && at > first) {
            _hasBrokenWord |= !atLastBreak;
            return atLastBreak.value_or(inked);
        }
        inked.end = at + 1;
        inked.width = width;
    }
    inked.next = std::min(at + 1, cells.size());
    // Spaces at the end belong to the line only if they fit.
    return width > room ? inked : Line{first, at, inked.next, width};
}

float TextLayout::LeftOf(const Line& line, float side) const {
    // At side 0, a line from the right gets all the free space on its left.
    return Edge() + (_size.x - 2 * Edge() - line.width) * (side == 0 && line.isRightToLeft ? 1 : side);
}

size_t TextLayout::ByteOf(size_t cell) const {
    return cell < _shaped.Cells().size() ? _shaped.Cells()[cell].mark.byte : _bytes;
}

}  // namespace detail
