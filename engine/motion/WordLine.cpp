/*
 * Cuts a text into lines and lets a reader take words from the front of each. ReadAll skips blank
 * lines and those that begin with #. A refusal is thrown, ends the reading of that line only, and
 * calls onBroken each time, but just the first in a text is logged.
 */
#include "engine/motion/WordLine.h"

#include <stdexcept>
#include <utility>

#include <fmt/format.h>

#include "engine/base/Log.h"
#include "engine/values/Numbers.h"
#include "engine/values/Strings.h"

namespace detail {
namespace {

constexpr std::string_view kSpaces = " \t\r";

struct BrokenLine : std::runtime_error {
    using std::runtime_error::runtime_error;
};

}  // namespace

void WordLine::ReadAll(std::string_view text, std::string_view path, const std::function<void(WordLine&)>& read,
                       const std::function<void()>& onBroken) {
    bool hasLogged = false;
    int number = 0;
    for (const std::string_view words : Split(text, "\n")) {
        ++number;
        WordLine line(words);
        if (line.IsAtEnd() || line.Peek().starts_with('#')) continue;
        try {
            read(line);
            if (!line.IsAtEnd()) Refuse(fmt::format("\"{}\" is a word too many", line.Peek()));
        } catch (const BrokenLine& broken) {
            if (!std::exchange(hasLogged, true)) Log::Error(fmt::format("{}:{}: {}", path, number, broken.what()));
            onBroken();
        }
    }
}

std::string_view WordLine::Peek() const {
    // At the end of the line nothing is found, and the clipped position gives an empty rest
    // instead of an exception.
    const std::string_view rest = _rest.substr(std::min(_rest.find_first_not_of(kSpaces), _rest.size()));
    return rest.substr(0, rest.find_first_of(kSpaces));
}

// Word is called to take the word off, which happens only on a match. The word asked for must not
// be empty.
bool WordLine::Skip(std::string_view word) { return Peek() == word && !Word(word).empty(); }

std::string_view WordLine::Word(std::string_view what) {
    const std::string_view word = Peek();
    if (word.empty()) Refuse(fmt::format("{} is missing", what));
    _rest = {word.end(), _rest.end()};
    return word;
}

float WordLine::Number(std::string_view what, float least, float most) {
    return NumberOf(Word(what), what, least, most);
}

float WordLine::NumberOf(std::string_view word, std::string_view what, float least, float most) {
    const std::optional<float> number = ParseNumber<float>(word);
    // Both limits are allowed. A NaN fails the comparisons and is refused.
    if (number && *number >= least && *number <= most) return *number;
    Refuse(fmt::format("{} is a number from {} to {}, not \"{}\"", what, least, most, word));
}

void WordLine::Refuse(const std::string& why) { throw BrokenLine(why); }

}  // namespace detail
