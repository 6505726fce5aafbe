/*
 * Parses the text of a template into a tree of Lines. ReadLines cuts off each line's comment, has
 * a LineReader take the rest apart, and gives the result to Nesting, which hangs it below the
 * right line by its indent; CountObjects then limits the size of each tree. ReadTopLine adds the
 * rule that a text is exactly one object, and ReadPlace reads a place that stands alone by the
 * same steps. Mistakes are reported through the Where of their line.
 */
#include "engine/templates/Line.h"

#include <algorithm>
#include <utility>

#include "engine/base/Fields.h"
#include "engine/templates/Quotes.h"
#include "engine/values/Strings.h"
#include "engine/values/Unicode.h"

namespace detail::templates {

namespace {

constexpr size_t kNowhere = std::string_view::npos;

size_t LengthOfName(std::string_view text) {
    // The nearest end counts; what is not found is npos and drops out. Door->Open gives 4, while
    // half-open is one name, since a lone - ends nothing.
    return std::min({text.find_first_of(" \t\r\n.:,=|\"#@"), text.find("->"), text.size()});
}

/// Takes one line apart from left to right.
class LineReader {
public:
    LineReader(std::string_view text, const Where& where) : _rest(text), _where(where) {}

    Line ReadLine() {
        Line line{.where = _where, .place = ReadSteps()};
        // Behind = the whole rest of the line is values, so nothing can be left over for
        // ExpectEnd.
        if (Skip("=")) {
            line.kind = Line::Kind::Value;
            ReadValues(line);
            return line;
        }
        if (line.place.size() == 1) ReadObject(line);
        if (Skip("->")) {
            line.action = ReadName("an action behind the arrow");
            ReadValues(line);
        }
        if (line.place.size() > 1) {
            if (line.action.empty()) _where.Fail("a place with dots needs = value or -> Action behind it");
            line.kind = Line::Kind::Event;
        }
        ExpectEnd();
        return line;
    }

    std::vector<Step> ReadSteps() {
        std::vector<Step> steps{ReadStep()};
        while (Skip(".")) steps.push_back(ReadStep());
        if (steps.size() > kMostDepth) _where.Fail("a place has at most {} steps", kMostDepth);
        return steps;
    }

    void ExpectEnd() {
        if (!AtEnd()) _where.Fail("{} is too much here; a name with spaces or signs stands in quotes", _rest);
    }

private:
    void ReadObject(Line& line) {
        if (Skip(":")) {
            do {
                // Braces evaluate from left to right, so the name is taken before its `off`.
                line.classes.push_back({ReadName("a class"), SkipWord("off")});
            } while (Skip(","));
        }
        while (!AtEnd() && LengthOfName(_rest) > 0) ReadTrait(line, ReadName("a word"));
        if (Skip(":")) _where.Fail("the classes come first: write {} : Class, Class x3 hidden", line.Name());
    }

    void ReadTrait(Line& line, std::string_view word) {
        // An x without a number behind it, as in xray, falls through to the failure at the end.
        if (word == "hidden" || word == "shown") {
            line.isShown = word == "shown";
        } else if (size_t count = 0; word.starts_with('x') && ParseValue(word.substr(1), count)) {
            if (count == 0) _where.Fail("x0 is no object: write {} = none", line.Name());
            line.count = count;
        } else {
            _where.Fail("{} means nothing here: write name : Class, Class x3 hidden -> Action, or name = value", word);
        }
    }

    void ReadValues(Line& line) {
        for (const std::string_view value : SplitOutsideQuotes(Take(_rest.size()), '|'))
            line.values.emplace_back(value);
    }

    Step ReadStep() {
        if (AtEnd() || !_rest.starts_with('"')) return {ReadName("a name")};
        // An unclosed quote ends at npos, where Take would throw; so it is cut to what is there.
        return {Unquote(Take(std::min(EndOfQuote(_rest, 0), _rest.size()))), true};
    }

    std::string ReadName(std::string_view what) {
        if (AtEnd()) _where.Fail("{} is missing at the end", what);
        if (LengthOfName(_rest) == 0) _where.Fail("{} is missing before {}", what, _rest);
        return std::string(Take(LengthOfName(_rest)));
    }

    bool Skip(std::string_view sign) { return !AtEnd() && _rest.starts_with(sign) && !Take(sign.size()).empty(); }
    // Compares whole words, so offset is not taken for off.
    bool SkipWord(std::string_view word) { return !AtEnd() && LengthOfName(_rest) == word.size() && Skip(word); }

    /// Passes over spaces.
    bool AtEnd() {
        _rest = Trim(_rest, " \t");
        return _rest.empty();
    }

    // The shortened rest is worked out before exchange stores it, and the old one is cut to what
    // was taken. A length beyond the rest would throw.
    std::string_view Take(size_t length) { return std::exchange(_rest, _rest.substr(length)).substr(0, length); }

    std::string_view _rest;
    const Where& _where;
};

/// A comment begins with a # that stands first in its line, or alone.
std::string_view WithoutComment(std::string_view text, const Where& where) {
    const auto isSpace = [&](size_t i) { return i == text.size() || text[i] == ' ' || text[i] == '\t'; };
    // Jumps over quoted texts, so a # within them stays.
    for (size_t i = 0; i != text.size(); i = OpensQuote(text, i) ? EndOfQuote(text, i) : i + 1) {
        if (i == kNowhere) where.Fail(R"(a quote is not closed; within a quoted text, write \" for one)");
        // color = #ff0000 is kept whole, while Door # front is cut behind Door.
        if (text[i] == '#' && (i == 0 || (isSpace(i - 1) && isSpace(i + 1)))) return text.substr(0, i);
    }
    return text;
}

/// Puts each line below the last one that is indented less.
class Nesting {
public:
    explicit Nesting(std::vector<Line>& topLines) : _topLines(topLines) {}

    void Add(Line line, size_t indent) {
        if (_levels.empty()) {
            _levels.push_back({indent, &_topLines});
        } else if (indent > _levels.back().indent) {
            Line& above = _levels.back().lines->back();
            if (above.kind != Line::Kind::Object)
                line.where.Fail("only an object has lines below it: indent this less");
            if (_levels.size() == kMostDepth) line.where.Fail("objects lie at most {} deep", kMostDepth);
            _levels.push_back({indent, &above.below});
        }
        while (_levels.size() > 1 && indent < _levels.back().indent) _levels.pop_back();
        // Indents of 0, 4 and 2 fail here: 2 closes the level of 4, but the one that is left is at
        // 0.
        if (indent != _levels.back().indent) line.where.Fail("indent this as far as one of the lines above it");
        _levels.back().lines->push_back(std::move(line));
    }

private:
    struct Level {
        size_t indent;
        // Below the top this points into a line of the level above. It holds because a level gets
        // new lines only when the deeper ones are closed, so no vector moves its lines while a
        // level points into them.
        std::vector<Line>* lines;
    };

    std::vector<Line>& _topLines;
    std::vector<Level> _levels;
};

size_t CountObjects(const Line& line) {
    size_t inEach = line.kind == Line::Kind::Object ? 1 : 0;
    for (const Line& below : line.below) inEach += CountObjects(below);
    // x3 around one child x2 makes 3 * (1 + 2) = 9. The count is capped before the product, so
    // that a huge one cannot overflow but still fails.
    const size_t count = std::min(line.count.value_or(1), kMostObjects + 1) * inEach;
    if (count > kMostObjects) line.where.Fail("a template has at most {} objects", kMostObjects);
    return count;
}

}  // namespace

std::optional<size_t> Step::Number() const {
    size_t number = 0;
    // A quoted 2 is a name and not a number.
    return !isQuoted && ParseValue(name, number) ? std::optional(number) : std::nullopt;
}

bool Line::MayBeEvent() const {
    // True for a bare name with an arrow, such as Door -> Open, whose form alone does not tell an
    // object from an event.
    return !action.empty() && !place[0].isQuoted && classes.empty() && !count && !isShown && below.empty();
}

std::vector<Line> ReadLines(std::string_view text, const std::string& file) {
    std::vector<Line> lines;
    Nesting nesting(lines);
    Where where{file};
    for (const std::string_view whole : Split(WithoutByteOrderMark(text), "\n")) {
        // Counts empty lines and comments too, so that messages give the right line of the text.
        ++where.line;
        const std::string_view said = WithoutComment(Trim(whole, " \t\r"), where);
        if (said.empty()) continue;
        // Taken from the untrimmed line; it finds something, as `said` is not empty. A tab that
        // follows spaces is caught as well.
        const size_t indent = whole.find_first_not_of(' ');
        if (whole[indent] == '\t') where.Fail("indent with spaces, not with tabs");
        nesting.Add(LineReader(said, where).ReadLine(), indent);
    }
    for (const Line& line : lines) {
        if (line.kind != Line::Kind::Object) line.where.Fail("indent this below the object that it speaks of");
        CountObjects(line);
    }
    return lines;
}

Line ReadTopLine(std::string_view text, const std::string& file) {
    std::vector<Line> lines = ReadLines(text, file);
    if (lines.empty()) Where{file, 1}.Fail("the text is empty: write the name of an object");
    if (lines.size() > 1) lines[1].where.Fail("a text is one object: indent this below {}", lines[0].Name());
    if (lines[0].count) lines[0].where.Fail("a text is one object: leave out x{}", *lines[0].count);
    return std::move(lines[0]);
}

std::vector<Step> ReadPlace(std::string_view text, const Where& where) {
    LineReader reader(text, where);
    std::vector<Step> steps = reader.ReadSteps();
    reader.ExpectEnd();
    return steps;
}

}  // namespace detail::templates
