#pragma once

#include <string>
#include <string_view>
#include <vector>

class SubTable_ProhibitedWord;

/// Finds banned words in what a player typed, whatever their case and shape, and masks them. A word never spans a space
/// or a sign. Positions count UTF-16 units, as the server does.
class BadWordFilter {
public:
    /// With the client's tables of the first call. Throws while there are none.
    static const BadWordFilter& Instance();
    explicit BadWordFilter(const SubTable_ProhibitedWord& banned);

    bool ContainsBadWord(std::string_view text) const { return ContainsAny(text, _words); }
    /// Those that are refused without being named, and never masked.
    bool ContainsHiddenBadWord(std::string_view text) const { return ContainsAny(text, _hiddenWords); }
    std::string MaskBadWords(std::string_view text, char mask) const;

    static std::u16string Normalize(std::string_view text);

private:
    using Words = std::vector<std::u16string>;

    static bool ContainsAny(std::string_view text, const Words& words);

    Words _words, _hiddenWords;
};
