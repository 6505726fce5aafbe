#pragma once

#include <functional>
#include <memory>
#include <optional>
#include <stdexcept>
#include <string>
#include <string_view>
#include <vector>

/// A pattern is faulty, or a search would take too long.
struct RegexError : std::runtime_error {
    using std::runtime_error::runtime_error;
};

/// A regular expression in Perl's syntax over UTF-8, for any thread. `\w`, `\s`, `\d` and `\b` know all scripts;
/// options stand in the pattern, as "(?i)". Damaged bytes match nothing. Positions count bytes.
class Regex {
    struct Compiled;

public:
    /// Points into the text that was searched.
    class Match {
    public:
        size_t Start() const { return _start; }
        size_t End() const { return _start + Group(0).size(); }
        /// 0 is the whole match. Empty for a group that took no part, or that there is not.
        std::string_view Group(size_t number) const;
        /// Of several with this name, the first that took part.
        std::string_view Group(std::string_view name) const;

    private:
        friend Regex;

        std::shared_ptr<const Compiled> _compiled;
        std::vector<std::optional<std::string_view>> _groups;
        size_t _start = 0;
    };

    explicit Regex(std::string_view pattern);

    bool IsMatch(std::string_view text) const { return Find(text).has_value(); }
    std::optional<Match> Find(std::string_view text, size_t from = 0) const;
    std::vector<Match> FindAll(std::string_view text) const;
    /// What lies between the matches.
    std::vector<std::string_view> Split(std::string_view text) const;

    /// Every match. "$1" and "${name}" in the replacement are groups, and "$$" is a "$"; so a replacement that a player
    /// wrote goes through the other form.
    std::string Replace(std::string_view text, std::string_view replacement) const;
    std::string Replace(std::string_view text, const std::function<std::string(const Match&)>& replacementOf) const;

private:
    std::optional<Match> Search(std::string_view text, size_t from, unsigned options) const;

    std::shared_ptr<const Compiled> _compiled;
};
