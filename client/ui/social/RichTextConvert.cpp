/*
 * Judges and cleans typed text with shared patterns for tags and line breaks. A chat message is
 * checked as a whole or stripped of both; a name goes on through AsName, which joins Korean
 * letters into syllables and drops those left over.
 */
#include "client/ui/social/RichTextConvert.h"

#include "client/net/push/ChatGuard.h"
#include "engine/values/Regex.h"
#include "engine/values/Unicode.h"

namespace {

const Regex& Tag() {
    static const Regex kTag("<[^>]+>");
    return kTag;
}
const Regex& LineBreak() {
    static const Regex kLineBreak(R"(\r\n|\r|\n|\x{2028}|\x{2029}|\x{85}|\\r\\n|\\r|\\n)");
    return kLineBreak;
}

/// A consonant or vowel that was typed by itself.
constexpr bool IsLooseLetter(char32_t code) { return code >= 0x3131 && code <= 0x318e; }

/// All letters that syllables are made of.
constexpr bool IsJamo(char32_t code) {
    return (code >= 0x1100 && code <= 0x11ff) || (code >= 0x3130 && code <= 0x318f) ||
           (code >= 0xa960 && code <= 0xa97f) || (code >= 0xd7b0 && code <= 0xd7ff);
}

/// At least half of them, or two in a row.
bool HasLooseLetters(std::string_view text) {
    size_t seen = 0, loose = 0, inRow = 0;
    while (!text.empty()) {
        const char32_t code = TakeCodePoint(text);
        inRow = IsLooseLetter(code) ? inRow + 1 : 0;
        if (inRow == 2) return true;
        if (IsWhiteSpace(code)) continue;
        ++seen;
        loose += IsLooseLetter(code);
    }
    // One syllable and one loose letter count as loose, 1 * 2 >= 2, but two syllables and one
    // loose letter do not, 1 * 2 < 3. A space ends a run and is not counted.
    return seen > 0 && loose * 2 >= seen;
}

std::string AsName(std::string_view text) {
    std::string name;
    // NFC comes first: letters that combine become syllables and survive, and what is still loose
    // is dropped.
    for (const char32_t code : ToCodePoints(ToNfc(text))) {
        if (!IsJamo(code)) AppendCodePoint(name, code);
    }
    // Done last, because dropped letters can leave spaces side by side.
    static const Regex kSpaces(R"(\s{2,})"), kAround(R"(^\s+|\s+$)");
    return kAround.Replace(kSpaces.Replace(name, " "), "");
}

}  // namespace

bool RichTextConvert::IsCleanMessage(std::string_view message) {
    if (message.size() > ChatGuard::kMostBytes) return false;
    return !Tag().IsMatch(message) && !LineBreak().IsMatch(message) && !HasLooseLetters(message);
}

std::string RichTextConvert::RemoveRichTextTags(std::string_view message, bool isChat) {
    const std::string plain = LineBreak().Replace(Tag().Replace(message.substr(0, ChatGuard::kMostBytes), ""), "");
    return isChat ? plain : AsName(plain);
}
