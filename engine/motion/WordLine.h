#pragma once

#include <functional>
#include <string>
#include <string_view>

namespace detail {

/// One line of a figure's, clip's or effect's text: words between spaces. What does not fit throws, and `what` says in
/// the log what was expected.
class WordLine {
public:
    /// Calls `read` for each line that is neither empty nor a comment, and `onBroken` after one that it has refused.
    /// The first such line is logged, with path and number.
    static void ReadAll(std::string_view text, std::string_view path, const std::function<void(WordLine&)>& read,
                        const std::function<void()>& onBroken);

    /// Empty at the end of the line.
    std::string_view Peek() const;
    bool IsAtEnd() const { return Peek().empty(); }
    /// Goes past the next word if it is this one.
    bool Skip(std::string_view word);
    std::string_view Word(std::string_view what);
    float Number(std::string_view what, float least = -kLargest, float most = kLargest);

    static float NumberOf(std::string_view word, std::string_view what, float least = -kLargest, float most = kLargest);
    [[noreturn]] static void Refuse(const std::string& why);

    static constexpr float kLargest = 100'000;

private:
    explicit WordLine(std::string_view text) : _rest(text) {}

    std::string_view _rest;
};

}  // namespace detail
