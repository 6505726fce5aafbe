/*
 * Picks a font for each UTF-16 unit of a text and opens font files as they are first needed.
 * Choose cuts the text into runs of one script, takes for each the first font of its chain that
 * has all the letters, then checks letter by letter and goes down a longer chain where that font
 * fails. Current shares one set of open fonts and starts a new one when the content revision or
 * the Han index has changed; older sets live on with their holders.
 */
#include "engine/draw/text/Fonts.h"

#include <unicode/uchar.h>
#include <unicode/uscript.h>
#include <unicode/utf16.h>

#include "engine/content/Content.h"

namespace detail {

// The value is an index into both kPaths and _fonts, so the order here must match kPaths; the
// assertion in Get compares only lengths.
enum class Fonts::Id : uint8_t { Quicksand, NotoSans, CherryBomb, Nanum, Jua, Han, Kufi, LoopedThai, Symbols, Emoji };

namespace {

using enum Fonts::Id;

constexpr std::string_view kPaths[] = {
    "/usr/share/fonts/truetype/quicksand/Quicksand-Bold.ttf",
    "/usr/share/fonts/truetype/noto/NotoSans-Bold.ttf",
    "/usr/share/fonts/opentype/cherrybomb/CherryBomb-Regular.otf",
    "/usr/share/fonts/truetype/nanum/NanumSquareRoundB.ttf",
    "/usr/share/fonts/truetype/woowa-bm/BMJUA_ttf.ttf",
    "/usr/share/fonts/opentype/noto/NotoSansCJK-Bold.ttc",
    "/usr/share/fonts/truetype/noto/NotoKufiArabic-Bold.ttf",
    "/usr/share/fonts/truetype/noto/NotoLoopedThai-Bold.ttf",
    "/usr/share/fonts/truetype/noto/NotoSansSymbols2-Regular.ttf",
    "/usr/share/fonts/truetype/noto/NotoColorEmoji.ttf",
};

/// Where every chain goes on, letter by letter. Jua claims letters that it doesn't draw.
constexpr Fonts::Id kLastChain[] = {NotoSans, Quicksand, Nanum, Han, Symbols, Kufi, LoopedThai, CherryBomb, Emoji};

/// The fonts within the file of Han.
enum HanIndex : int32_t { kJapanese, kKorean, kSimplified, kTraditional };
int32_t hanIndex = kSimplified;

/// Japanese is one script here.
UScriptCode ScriptOf(char32_t letter) {
    if (letter < 128) return u_isalpha(UChar32(letter)) ? USCRIPT_LATIN : USCRIPT_COMMON;
    UErrorCode error = U_ZERO_ERROR;
    const UScriptCode script = uscript_getScript(UChar32(letter), &error);
    return script == USCRIPT_HIRAGANA || script == USCRIPT_KATAKANA ? USCRIPT_HAN : script;
}

// Just the first choices: a letter that neither font has goes on to kLastChain in ForLetter.
std::array<Fonts::Id, 2> ChainOf(UScriptCode script, Face face) {
    const bool isDisplay = face == Face::Display;
    switch (script) {
        case USCRIPT_HANGUL: return isDisplay ? std::array{Jua, Nanum} : std::array{Nanum, Han};
        case USCRIPT_HAN: return {isDisplay ? CherryBomb : Nanum, Han};
        case USCRIPT_CYRILLIC:
        case USCRIPT_GREEK: return {Nanum, NotoSans};
        case USCRIPT_ARABIC: return {Kufi, NotoSans};
        case USCRIPT_THAI: return {LoopedThai, NotoSans};
        default: return {isDisplay ? CherryBomb : Quicksand, NotoSans};
    }
}

char32_t TakeLetter(std::u16string_view units, size_t& at) {
    UChar32 letter = 0;
    U16_NEXT(units, at, units.size(), letter);
    return char32_t(letter);
}

bool IsUnseen(char32_t letter) {
    return letter == '\n' ||
           (letter >= 128 && u_hasBinaryProperty(UChar32(letter), UCHAR_DEFAULT_IGNORABLE_CODE_POINT));
}

constexpr char32_t kKeycap = 0x20e3;  // drawn around the digit before it

/// Many signs are painted only if U+FE0F follows, as keyboards write it, and digits only within a keycap.
bool IsPainted(char32_t letter, std::u16string_view after) {
    const bool isAsked = after.starts_with(u'\ufe0f');
    // The first test guards the second, as substr(1) of an empty rest would throw. ASCII has its
    // own branch because Unicode counts digits among emoji: "1" alone stays text, "1" with U+FE0F
    // and U+20E3 is painted.
    if (letter < 128) return isAsked && after.substr(1).starts_with(char16_t(kKeycap));
    return u_hasBinaryProperty(UChar32(letter), isAsked ? UCHAR_EMOJI : UCHAR_EMOJI_PRESENTATION);
}

/// Digits, spaces and signs join the run before them, but have no say in its font.
struct Run {
    UScriptCode script = USCRIPT_COMMON;
    std::vector<char32_t> letters;
    size_t end;
    bool hasIdeographs = false;

    // `end` moves on only past accepted letters, so at a letter of another script it still points
    // before that letter, where the next run begins. The first letter is always accepted, so
    // Choose moves forward with each run. For "ab 가" the run ends at 3, with the space inside.
    Run(std::u16string_view units, size_t first) : end(first) {
        for (size_t next = first; next < units.size(); end = next) {
            const char32_t letter = TakeLetter(units, next);
            const UScriptCode own = ScriptOf(letter);
            if (own == USCRIPT_COMMON || IsUnseen(letter)) continue;
            if (script == USCRIPT_COMMON && own != USCRIPT_INHERITED) script = own;
            if (own != script && own != USCRIPT_INHERITED) return;
            letters.push_back(letter);
            hasIdeographs |= script == USCRIPT_HAN && u_hasBinaryProperty(UChar32(letter), UCHAR_IDEOGRAPHIC);
        }
    }
};

}  // namespace

std::shared_ptr<Fonts> Fonts::Current() {
    static std::shared_ptr<Fonts> current;
    if (!current || current->_revision != Content::Revision() || current->_hanIndex != hanIndex) {
        current = std::make_shared<Fonts>();
        current->_revision = Content::Revision();
        current->_hanIndex = hanIndex;
    }
    return current;
}

bool Fonts::SetLanguage(std::string_view code) {
    const int32_t before = hanIndex;
    const bool isTraditional = code.starts_with("zh-Hant") || code == "zh-TW" || code == "zh-HK";
    hanIndex = code.starts_with("ja")   ? kJapanese
               : code.starts_with("ko") ? kKorean
               : isTraditional          ? kTraditional
                                        : kSimplified;
    return hanIndex != before;
}

std::vector<Font*> Fonts::Choose(std::u16string& units, Face face) {
    std::vector<Font*> fonts;
    fonts.reserve(units.size());
    for (size_t at = 0; at < units.size();) {
        const Run run(units, at);
        const std::array chain = ChainOf(run.script, face);
        // One ideograph sends the run to Han, so that kanji and kana match; kana alone may still
        // take the chain's first font. Null is no failure yet, since ForLetter then searches for
        // each letter by itself.
        Font* ofRun = run.hasIdeographs ? Get(Han) : FirstWith(chain, run.letters);
        while (at < run.end) {
            const size_t first = at;
            const char32_t letter = TakeLetter(units, at);
            Font* likely = ofRun;
            if (IsPainted(letter, std::u16string_view(units).substr(at))) {
                likely = Get(Emoji);
            } else if (letter == kKeycap && !fonts.empty()) {
                likely = fonts.back();
            } else if (letter < 256 && run.script != USCRIPT_LATIN) {
                likely = Main(face);  // numbers look the same in every language
            }
            Font* font =
                IsUnseen(letter) ? (fonts.empty() ? Main(face) : fonts.back()) : ForLetter(letter, likely, face);
            if (!font && !IsUnseen(letter)) {
                // Filling both units keeps the text's length, on which the caller's lists by unit
                // depend: a pair becomes U+FFFD and U+200D, a single unit just U+FFFD.
                std::fill(&units[first], &units[at], u'\u200d');  // unseen, in place of a second half
                font = ForLetter(units[first] = u'\ufffd', nullptr, face);
            }
            // Both halves of a pair get the same font, and fonts.size() stays equal to `at`, so
            // back() is the font of the letter before.
            fonts.resize(at, font);
        }
    }
    return fonts;
}

Font* Fonts::Main(Face face) {
    // With no letters asked for, FirstWith returns the first font that could be opened.
    Font* font = FirstWith(ChainOf(USCRIPT_LATIN, face), {});
    return font ? font : FirstWith(kLastChain, {});
}

Font* Fonts::Get(Id id) {
    static_assert(std::size(kPaths) == std::tuple_size_v<decltype(_fonts)>);
    // An empty optional means not tried yet; a null pointer inside it means tried without success,
    // so the file isn't opened again for every letter.
    auto& font = _fonts[size_t(id)];
    if (!font) font = Font::Open(kPaths[size_t(id)], id == Han ? _hanIndex : 0);
    return font->get();
}

Font* Fonts::FirstWith(std::span<const Id> chain, std::span<const char32_t> letters) {
    for (const Id id : chain) {
        Font* font = Get(id);
        if (font && std::ranges::all_of(letters, [&](char32_t letter) { return font->Has(letter); })) return font;
    }
    return nullptr;
}

Font* Fonts::ForLetter(char32_t letter, Font* likely, Face face) {
    const UScriptCode script = ScriptOf(letter);
    // Jua counts only for Hangul. An ellipsis in a Korean display run is of the common script, so
    // it is looked for in CherryBomb and NotoSans even if Jua claims it. Reading _fonts instead of
    // calling Get avoids opening Jua merely to compare it.
    const bool isFalseClaim = script != USCRIPT_HANGUL && _fonts[size_t(Jua)] && likely == _fonts[size_t(Jua)]->get();
    if (likely && !isFalseClaim && likely->Has(letter)) return likely;
    Font* font = FirstWith(ChainOf(script, face), {&letter, 1});
    return font ? font : FirstWith(kLastChain, {&letter, 1});
}

}  // namespace detail
