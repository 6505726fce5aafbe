#include "engine/values/Regex.h"

#include <algorithm>

#define PCRE2_CODE_UNIT_WIDTH 8
#include <pcre2.h>

#include "engine/values/Format.h"
#include "engine/values/Numbers.h"

namespace {

constexpr uint32_t kMostSteps = 1'000'000;
constexpr uint32_t kMostKibibytes = 16 * 1024;

template <class T> using Owned = std::unique_ptr<T, void (*)(T*)>;

PCRE2_SPTR SubjectOf(std::string_view text) { return reinterpret_cast<PCRE2_SPTR>(text.data() ? text.data() : ""); }

[[noreturn]] void Fail(std::string_view pattern, int error) {
    char reason[256] = "";
    pcre2_get_error_message(error, reinterpret_cast<PCRE2_UCHAR*>(reason), sizeof reason);
    throw RegexError(Format("regular expression \"{0}\": {1}", {pattern, reason}));
}

/// Takes the "1" or "{name}" that follows a "$" off the replacement. None when neither does.
std::optional<std::string_view> TakeGroup(std::string_view& rest, const Regex::Match& match) {
    const bool isBraced = rest.starts_with('{');
    const size_t end = isBraced ? rest.find('}') : std::min(rest.find_first_not_of("0123456789"), rest.size());
    if (end == 0 || end == std::string_view::npos) return std::nullopt;
    const std::string_view name = isBraced ? rest.substr(1, end - 1) : rest.substr(0, end);
    rest.remove_prefix(isBraced ? end + 1 : end);
    const std::optional<size_t> number = ParseNumber<size_t>(name);
    return number ? match.Group(*number) : match.Group(name);
}

std::string WithGroups(std::string_view replacement, const Regex::Match& match) {
    std::string text;
    for (size_t dollar; (dollar = replacement.find('$')) != std::string_view::npos;) {
        text += replacement.substr(0, dollar);
        replacement.remove_prefix(dollar + 1);
        const std::optional<std::string_view> group = TakeGroup(replacement, match);
        if (!group && replacement.starts_with('$')) replacement.remove_prefix(1);
        text += group.value_or("$");
    }
    text += replacement;
    return text;
}

}  // namespace

struct Regex::Compiled {
    std::string pattern;
    Owned<pcre2_code> code{nullptr, pcre2_code_free};
    Owned<pcre2_match_context> limits{pcre2_match_context_create(nullptr), pcre2_match_context_free};
};

std::string_view Regex::Match::Group(size_t number) const {
    return number < _groups.size() ? _groups[number].value_or("") : "";
}

std::string_view Regex::Match::Group(std::string_view name) const {
    PCRE2_SPTR first = nullptr, last = nullptr;
    const int step = pcre2_substring_nametable_scan(_compiled->code.get(), SubjectOf(std::string(name)), &first, &last);
    for (PCRE2_SPTR entry = first; step > 0 && entry <= last; entry += step) {
        const auto number = size_t(entry[0] << 8 | entry[1]);
        if (number < _groups.size() && _groups[number]) return *_groups[number];
    }
    return "";
}

Regex::Regex(std::string_view pattern) {
    constexpr uint32_t kOptions = PCRE2_UTF | PCRE2_UCP | PCRE2_MATCH_INVALID_UTF | PCRE2_DUPNAMES;
    const auto compiled = std::make_shared<Compiled>();
    compiled->pattern = pattern;
    int error = 0;
    size_t errorOffset = 0;
    compiled->code.reset(pcre2_compile(SubjectOf(pattern), pattern.size(), kOptions, &error, &errorOffset, nullptr));
    if (!compiled->code) Fail(pattern, error);
    pcre2_set_match_limit(compiled->limits.get(), kMostSteps);
    pcre2_set_heap_limit(compiled->limits.get(), kMostKibibytes);
    _compiled = compiled;
}

std::optional<Regex::Match> Regex::Search(std::string_view text, size_t from, unsigned options) const {
    if (from > text.size()) return std::nullopt;
    const pcre2_code* code = _compiled->code.get();
    const Owned<pcre2_match_data> found(pcre2_match_data_create_from_pattern(code, nullptr), pcre2_match_data_free);
    const int count =
        pcre2_match(code, SubjectOf(text), text.size(), from, options, found.get(), _compiled->limits.get());
    if (count == PCRE2_ERROR_NOMATCH) return std::nullopt;
    if (count < 0) Fail(_compiled->pattern, count);

    const size_t* ends = pcre2_get_ovector_pointer(found.get());
    Match match;
    match._compiled = _compiled;
    match._start = ends[0];
    for (int i = 0; i < count; ++i, ends += 2) {
        auto& group = match._groups.emplace_back();
        if (ends[0] != PCRE2_UNSET) group = text.substr(ends[0], ends[1] - ends[0]);
    }
    return match;
}

std::optional<Regex::Match> Regex::Find(std::string_view text, size_t from) const { return Search(text, from, 0); }

std::vector<Regex::Match> Regex::FindAll(std::string_view text) const {
    std::vector<Match> matches;
    for (std::optional<Match> match = Find(text); match;) {
        const Match& last = matches.emplace_back(std::move(*match));
        match = Search(text, last.End(), last.Start() == last.End() ? PCRE2_NOTEMPTY_ATSTART : 0);
    }
    return matches;
}

std::vector<std::string_view> Regex::Split(std::string_view text) const {
    std::vector<std::string_view> pieces;
    size_t done = 0;
    for (const Match& match : FindAll(text)) {
        pieces.push_back(text.substr(done, match.Start() - done));
        done = match.End();
    }
    pieces.push_back(text.substr(done));
    return pieces;
}

std::string Regex::Replace(std::string_view text, std::string_view replacement) const {
    return Replace(text, [&](const Match& match) { return WithGroups(replacement, match); });
}

std::string Regex::Replace(std::string_view text, const std::function<std::string(const Match&)>& replacementOf) const {
    std::string replaced;
    size_t done = 0;
    for (const Match& match : FindAll(text)) {
        replaced.append(text.substr(done, match.Start() - done)).append(replacementOf(match));
        done = match.End();
    }
    replaced.append(text.substr(done));
    return replaced;
}
