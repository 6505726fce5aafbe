/*
 * Normalizes chat texts, looks for links in them and remembers the last one sent, to recognize a
 * repetition.
 */
#include "client/net/push/ChatGuard.h"

#include "engine/values/Regex.h"
#include "engine/values/Unicode.h"

std::string ChatGuard::Normalize(std::string_view text) {
    constexpr char32_t kNoBreakSpace = 0xa0, kByteOrderMark = 0xfeff;
    std::string plain;
    bool needsSpace = false;
    while (!text.empty()) {
        const char32_t code = TakeCodePoint(text);
        if ((code >= 0x200b && code <= 0x200d) || code == kByteOrderMark) continue;
        if (code == kNoBreakSpace || IsWhiteSpace(code)) {
            // A space is only noted here and written before the next visible character. So "  hi
            // you " becomes "hi you": the leading spaces find plain empty, and the trailing one is
            // never written.
            needsSpace = !plain.empty();
            continue;
        }
        if (std::exchange(needsSpace, false)) plain += ' ';
        AppendCodePoint(plain, code);
    }
    return plain;
}

bool ChatGuard::ContainsUrl(std::string_view text) {
    static const Regex kLink(R"((?ix)
        (?:https?://\S+)
        |(?:www\.\S+)
        |(?:\b[a-z0-9-]+(?:\.[a-z0-9-]+)+\b(?:/\S*)?))");
    return text.size() > kMostBytes || kLink.IsMatch(text);
}

bool ChatGuard::ContainsAddress(std::string_view text) {
    // The last part must be two or more letters of one case: "Hi.you" matches, "Hi.You" does not.
    // ContainsUrl takes both, and 20.30 too.
    static const Regex kAddress(
        R"((?i:https?://\S|www\.\w)|\b[A-Za-z0-9-]+(?:\.[A-Za-z0-9-]+)*\.(?:[a-z]{2,}|[A-Z]{2,})\b)");
    return text.size() > kMostBytes || kAddress.IsMatch(text);
}

bool ChatGuard::IsDuplicate(std::string_view current, int32_t currentByteLen) const {
    // Compares the lengths first, which spares normalizing most texts.
    return _last && _last->bytes == currentByteLen && _last->normalized == Normalize(current);
}

void ChatGuard::MarkSent(std::string_view sent, int32_t sentByteLen) { _last = {Normalize(sent), sentByteLen}; }
