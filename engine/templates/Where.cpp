/*
 * Error messages for templates are put together here. Where::Throw puts file and line in front of
 * the advice and throws it as a TemplateError, while Suggest looks for a known name close to a
 * misspelt one by edit distance.
 */
#include "engine/templates/Where.h"

#include <algorithm>
#include <cctype>
#include <numeric>
#include <utility>

#include "engine/templates/Templates.h"

namespace detail::templates {

namespace {

/// How many letters must be added, dropped or replaced, whatever their case.
size_t Distance(std::string_view from, std::string_view to) {
    // Before each letter, row[i] is the distance from the letters handled so far to the first i
    // letters of `to`. One row is enough because `diagonal` saves the value about to be
    // overwritten.
    std::vector<size_t> row(to.size() + 1);
    std::iota(row.begin(), row.end(), 0);
    for (const unsigned char letter : from) {
        size_t diagonal = row[0]++;
        for (size_t i = 1; i < row.size(); ++i) {
            const bool differs = std::tolower(letter) != std::tolower(static_cast<unsigned char>(to[i - 1]));
            diagonal = std::exchange(row[i], std::min({row[i] + 1, row[i - 1] + 1, diagonal + differs}));
        }
    }
    return row.back();
}

}  // namespace

void Where::Throw(std::string_view advice) const { throw TemplateError(fmt::format("{}:{}: {}", file, line, advice)); }

std::string Suggest(std::string_view wrong, std::span<const std::string_view> known, std::string otherwise) {
    const auto distance = [&](std::string_view name) { return Distance(wrong, name); };
    const auto nearest = std::ranges::min_element(known, {}, distance);
    // At most two edits are allowed, and fewer for short words: "titel" still leads to "title"
    // with two, but a single letter must match apart from its case. The test for the end comes
    // first, as `known` may be empty.
    if (nearest == known.end() || distance(*nearest) > std::min<size_t>(2, wrong.size() / 2)) return otherwise;
    return fmt::format(": write {}", *nearest);
}

}  // namespace detail::templates
