#include <cctype>
#include <cmath>
#include <ranges>

#include "engine/draw/text/TextLayout.h"
#include "engine/values/Strings.h"

namespace detail {
namespace {

using Cell = ShapedText::Cell;

constexpr float kLeastShare = 0.75f, kLeastSize = 16;
/// The empty share of the size, above the first line and below the last together, that may stand out of a box.
constexpr float kSpareHeight = 0.3f;
constexpr float kFitTolerance = 0.05f;
constexpr size_t kMostBalanced = 4;   // in a longer text, the last line doesn't catch the eye
constexpr float kLonelyShare = 0.5f;  // of the longest line

/// "82,456" becomes "82.4K". It is never more than was there.
std::string AbbreviateNumber(std::string_view number) {
    std::string digits(number);
    std::erase(digits, ',');
    const auto isLess = [&](const NumberUnit& unit) { return unit.zeros < digits.size(); };
    const auto fromLargest = TextLayout::numberUnits | std::views::reverse;
    const auto unit = std::ranges::find_if(fromLargest, isLess);
    if (unit == fromLargest.end() || digits[0] == '0') return std::string(number);
    const size_t whole = digits.size() - unit->zeros;
    const bool hasTenth = whole < 3 && digits[whole] != '0';
    return digits.substr(0, whole) + (hasTenth ? std::string{'.', digits[whole]} : "") + unit->name;
}

/// Each whole number that stands by itself, outside of tags.
std::string Abbreviate(std::string_view text) {
    std::string shorter;
    for (size_t at = 0, end; at < text.size(); at = end) {
        end = text[at] == '<'          ? text.find('>', at)
              : IsAsciiDigit(text[at]) ? text.find_first_not_of("0123456789,.:-", at)
                                       : at + 1;
        end = std::min(end, text.size());
        const std::string_view piece = text.substr(at, end - at);
        const bool hasUnit = end < text.size() && std::isalpha(static_cast<unsigned char>(text[end]));
        const bool isWhole = IsAsciiDigit(piece.back()) && piece.find_first_not_of("0123456789,") == piece.npos;
        shorter += isWhole && !hasUnit ? AbbreviateNumber(piece) : std::string(piece);
    }
    return shorter;
}

bool IsWithinNumber(std::span<const Cell> cells, size_t at) {
    const auto isPart = [&](const Cell& cell) { return cell.IsDigit() || cell.letter == ',' || cell.letter == '.'; };
    return at > 0 && at < cells.size() && isPart(cells[at - 1]) && isPart(cells[at]) &&
           (cells[at - 1].IsDigit() || cells[at].IsDigit());
}

}  // namespace

TextLayout TextLayout::Fitted(std::string_view text, const TextStyle& style, Vector2 box, Fit fit) {
    TextLayout layout(text, style, fit == Fit::Lines ? box.x : 0);
    if (fit == Fit::None || fit == Fit::Lines || !(box.x > 0)) return layout;
    const auto shrink = [&](bool mayBreakWords) {
        return (fit == Fit::Button && layout.ShrinkInto(box, false, false)) ||
               layout.ShrinkInto(box, true, mayBreakWords);
    };
    if (!layout.IsNumber()) {
        if (fit == Fit::Sentence && layout.IsMeasureOf(box)) return layout;
        if (!shrink(false) && !(fit == Fit::Sentence && shrink(true))) layout.CutInto(box);
    } else if (!shrink(false)) {
        layout = TextLayout(Abbreviate(text), style);
        if (!shrink(false)) layout.Break(0);
    }
    return layout;
}

void TextLayout::Balance() {
    const size_t count = _lines.size();
    if (count < 2 || count > kMostBalanced || _hasBrokenWord || _isCut) return;
    if (_lines.back().width > kLonelyShare * _size.x) return;
    float wide = _size.x * _scale, narrow = wide / 2;
    while (wide - narrow > 1) {
        const float width = (wide + narrow) / 2;
        Break(width);
        (_lines.size() == count && !_hasBrokenWord ? wide : narrow) = width;
    }
    Break(wide);
}

/// Digits and signs, with at most the two letters of a unit. What a player has typed is none: it may be his name.
bool TextLayout::IsNumber() const {
    if (!_style.hasMarkup) return false;
    const auto isLetter = [](const Cell& cell) { return cell.letter > 127 || std::isalpha(cell.letter); };
    return std::ranges::any_of(_shaped.Cells(), &Cell::IsDigit) &&
           std::ranges::count_if(_shaped.Cells(), isLetter) <= 2;
}

/// Whether the box was made for it. Then a word that is wider has two lines, which elsewhere is the last resort.
bool TextLayout::IsMeasureOf(Vector2 box) {
    Break(box.x);
    return std::abs(_size.y - box.y) <= kFitTolerance;
}

bool TextLayout::FitsInto(Vector2 box) const {
    return _size.x * _scale <= box.x + kFitTolerance && (_size.y - kSpareHeight * _style.size) * _scale <= box.y;
}

/// If it fails, it is left at the least size.
bool TextLayout::ShrinkInto(Vector2 box, bool breaksLines, bool mayBreakWords) {
    const float least = std::min(_style.size, std::max(std::ceil(_style.size * kLeastShare), kLeastSize));
    for (float size = _style.size;; size = std::max(size - 1, least)) {
        _scale = size / _style.size;
        Break(breaksLines ? box.x : 0);
        const bool isAsSmallAsItGets = size == least && _lines.size() == 1 && FitsInto({box.x, _size.y});
        if (isAsSmallAsItGets || (FitsInto(box) && (mayBreakWords || !_hasBrokenWord))) return true;
        if (size == least) return false;
    }
}

void TextLayout::CutInto(Vector2 box) {
    const float bottom = box.y / _scale + kSpareHeight * _style.size;
    const auto hidden = std::find_if(_lines.begin() + 1, _lines.end(),
                                     [&](const Line& line) { return line.top + line.height > bottom; });
    const std::span cells = _shaped.Cells();
    if (hidden == _lines.end() || hidden->first == cells.size()) return;
    const size_t first = hidden[-1].first;
    size_t end = first;
    for (float room = box.x / _scale - 2 * Edge(); end < cells.size() && cells[end].letter != '\n'; ++end) {
        room -= cells[end].width;
        if (room < _shaped.EllipsisWidth(cells[end])) break;
    }
    while (end > first && (cells[end - 1].IsSpace() || (_style.hasMarkup && IsWithinNumber(cells, end)))) --end;
    _shaped.CutAt(end);
    _isCut = true;
    Break(box.x);
}

}  // namespace detail
