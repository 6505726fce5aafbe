#include "client/data/tables/system/BadWordFilter.h"

#include "client/DOduradira/JTableManager.h"
#include "client/data/tables/system/SubTable_ProhibitedWord.h"
#include "engine/base/Log.h"
#include "engine/values/Unicode.h"

namespace {

/// Joiners are, since they are not seen. Halves of pairs are not, and so no sign above U+FFFF.
bool IsWordUnit(char16_t unit) {
    if (unit >= 0xd800 && unit <= 0xdfff) return false;
    const bool isKorean = (unit >= 0x1100 && unit <= 0x11ff) || (unit >= 0x3130 && unit <= 0x318f);
    return isKorean || IsLetter(unit) || IsDigit(unit) || IsFormatSign(unit);
}

/// Tells the start and length of each run of word units, until it answers true.
template <class F> bool AnyToken(std::u16string_view text, F visit) {
    for (size_t start = 0; start < text.size();) {
        size_t end = start;
        while (end < text.size() && IsWordUnit(text[end])) ++end;
        if (end > start && visit(start, end - start)) return true;
        start = end + 1;
    }
    return false;
}

}  // namespace

const BadWordFilter& BadWordFilter::Instance() {
    static const BadWordFilter kFilter(Tables().Get<SubTable_ProhibitedWord>());
    return kFilter;
}

BadWordFilter::BadWordFilter(const SubTable_ProhibitedWord& banned) {
    for (const SubTableItem_ProhibitedWord& row : banned) {
        Words& words = row.type == 0 ? _words : _hiddenWords;
        std::u16string word = Normalize(row.id);
        if (!word.empty() && !std::ranges::count(words, word)) words.push_back(std::move(word));
    }
}

std::u16string BadWordFilter::Normalize(std::string_view text) {
    std::u16string folded = ToUtf16(ToLower(ToNfkc(text)));
    std::erase_if(folded, [](char16_t unit) { return IsFormatSign(unit); });
    return folded;
}

bool BadWordFilter::ContainsAny(std::string_view text, const Words& words) {
    const std::u16string units = ToUtf16(text);
    return AnyToken(units, [&](size_t start, size_t length) {
        const std::u16string token = Normalize(ToUtf8(std::u16string_view(units).substr(start, length)));
        const auto isWithin = [&](const std::u16string& word) { return token.find(word) != token.npos; };
        if (std::ranges::none_of(words, isWithin)) return false;
        Log::Info("[BadWordFilter] a banned word was typed");  // which one is the player's own affair
        return true;
    });
}

std::string BadWordFilter::MaskBadWords(std::string_view text, char mask) const {
    const std::u16string units = ToUtf16(text);
    std::u16string masked = units;
    AnyToken(units, [&](size_t start, size_t length) {
        const std::u16string token = Normalize(ToUtf8(std::u16string_view(units).substr(start, length)));
        for (const std::u16string& word : _words) {
            for (size_t at = token.find(word); at != token.npos; at = token.find(word, at + word.size())) {
                // A token may be longer once it is folded, but never reaches into the next one.
                const size_t end = std::min(at + word.size(), length);
                for (size_t i = at; i < end; ++i) masked[start + i] = char16_t(mask);
            }
        }
        return false;
    });
    return ToUtf8(masked);
}
