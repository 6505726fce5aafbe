#pragma once

#include "engine/draw/text/ShapedText.h"

namespace detail {

/// A text in lines. All is in units at the style's full size; smaller letters are a `Scale` of the whole.
class TextLayout {
public:
    struct Line {
        size_t first, end;  // cells; a line feed, or spaces that hang over its end, lie behind these
        size_t next;        // where the next line begins
        float width, top, height;
        bool isRightToLeft;
    };
    /// A cell where it is seen.
    struct Placed {
        const ShapedText::Cell* cell;
        float x;
    };

    static inline std::vector<NumberUnit> numberUnits;

    /// In lines of at most this width; 0: only a line feed begins one.
    TextLayout(std::string_view text, const TextStyle& style, float width = 0);
    static TextLayout Fitted(std::string_view text, const TextStyle& style, Vector2 box, Fit fit);
    static float LineHeight(Face face, float size);
    /// Makes the lines about equally long, without one more, if the last is short: a word alone looks lost below a
    /// centred text.
    void Balance();

    const ShapedText& Shaped() const { return _shaped; }
    float Scale() const { return _scale; }
    /// There was no room for all of it.
    bool IsCut() const { return _isCut; }
    float Edge() const { return _style.edge > 0 ? _style.edge : 0; }
    /// With the edge at both sides.
    Vector2 Size() const { return _size; }
    std::span<const Line> Lines() const { return _lines; }
    float BaselineOf(const Line& line) const;
    /// From left to right. `side` goes from 0, left, to 1, right; at the left, lines from the right begin alike.
    std::vector<Placed> Place(const Line& line, float side = 0) const;

    Vector2 CaretPlace(size_t byte) const;
    size_t PositionAt(Vector2 place) const;

private:
    void Break(float width);
    Line TakeLine(size_t first, float room);
    float LeftOf(const Line& line, float side) const;
    size_t ByteOf(size_t cell) const;

    bool IsNumber() const;
    bool IsMeasureOf(Vector2 box);
    bool FitsInto(Vector2 box) const;
    bool ShrinkInto(Vector2 box, bool breaksLines, bool mayBreakWords);
    void CutInto(Vector2 box);

    ShapedText _shaped;
    TextStyle _style;
    size_t _bytes;
    std::vector<Line> _lines;
    Vector2 _size;
    float _scale = 1;
    bool _hasBrokenWord = false, _isCut = false;
};

}  // namespace detail
