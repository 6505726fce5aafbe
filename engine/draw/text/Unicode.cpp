#include "engine/draw/text/Unicode.h"

#include <algorithm>
#include <memory>
#include <numeric>

#include <unicode/ubidi.h>
#include <unicode/ubrk.h>
#include <unicode/uchar.h>

namespace detail {
namespace {

/// They take long to open. Null if the rules are not installed.
template <UBreakIteratorType kType> UBreakIterator* Breaker() {
    UErrorCode error = U_ZERO_ERROR;
    static const icu::LocalUBreakIteratorPointer breaker(ubrk_open(kType, "", nullptr, 0, &error));
    return breaker.getAlias();
}

bool IsHangul(char16_t unit) { return unit >= 0xac00 && unit <= 0xd7a3; }

bool IsWithinKoreanWord(char16_t before, char16_t after) {
    return (IsHangul(before) || IsHangul(after)) && u_isalnum(before) && u_isalnum(after);
}

/// Negative where there is none.
int32_t StepOverLetter(std::string_view text, size_t byte, int32_t (*step)(UBreakIterator*, int32_t)) {
    UErrorCode error = U_ZERO_ERROR;
    const icu::LocalUTextPointer letters(utext_openUTF8(nullptr, text.data(), std::ssize(text), &error));
    UBreakIterator* breaker = Breaker<UBRK_CHARACTER>();
    if (!breaker) return -1;
    ubrk_setUText(breaker, letters.getAlias(), &error);
    return U_SUCCESS(error) ? step(breaker, int32_t(std::min(byte, text.size()))) : -1;
}

}  // namespace

std::vector<bool> FindLineStarts(std::u16string_view units) {
    std::vector<bool> starts(units.size());
    UBreakIterator* breaker = Breaker<UBRK_LINE>();
    if (!breaker) return starts;
    UErrorCode error = U_ZERO_ERROR;
    ubrk_setText(breaker, units.data(), int32_t(units.size()), &error);
    for (size_t at; (at = size_t(ubrk_next(breaker))) < units.size();) {
        starts[at] = !IsWithinKoreanWord(units[at - 1], units[at]);
    }
    return starts;
}

std::vector<Direction> FindDirections(std::u16string_view units) {
    constexpr char16_t kFirstRightToLeft = 0x590;
    std::vector<Direction> directions(units.size());
    if (std::ranges::all_of(units, [](char16_t unit) { return unit < kFirstRightToLeft; })) return directions;
    UErrorCode error = U_ZERO_ERROR;
    const icu::LocalUBiDiPointer bidi(ubidi_open());
    ubidi_setPara(bidi.getAlias(), units.data(), int32_t(units.size()), UBIDI_DEFAULT_LTR, nullptr, &error);
    const UBiDiLevel* levels = ubidi_getLevels(bidi.getAlias(), &error);
    for (int32_t i = 0; U_SUCCESS(error) && i < ubidi_countParagraphs(bidi.getAlias()); ++i) {
        int32_t first = 0, end = 0;
        UBiDiLevel paragraph = 0;
        ubidi_getParagraphByIndex(bidi.getAlias(), i, &first, &end, &paragraph, &error);
        for (int32_t at = first; at < end; ++at) directions[size_t(at)] = {levels[at], paragraph};
    }
    return directions;
}

std::vector<int32_t> OrderSeen(const std::vector<uint8_t>& levels) {
    std::vector<int32_t> order(levels.size());
    std::iota(order.begin(), order.end(), 0);
    ubidi_reorderVisual(levels.data(), int32_t(levels.size()), order.data());
    return order;
}

size_t NextLetter(std::string_view text, size_t byte) {
    const int32_t next = StepOverLetter(text, byte, ubrk_following);
    return next < 0 ? text.size() : size_t(next);
}

size_t PreviousLetter(std::string_view text, size_t byte) {
    return size_t(std::max(StepOverLetter(text, byte, ubrk_preceding), 0));
}

}  // namespace detail
