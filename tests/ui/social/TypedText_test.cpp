/*
 * Checks the filters for typed text: link detection, repeat detection, markup removal and the
 * masking of banned words. The first three are tried with fixed strings, while the last takes its
 * word from the game's own table, so none has to be written here.
 */
#include "client/data/tables/system/BadWordFilter.h"
#include "client/data/tables/system/SubTable_ProhibitedWord.h"
#include "client/net/push/ChatGuard.h"
#include "client/ui/social/RichTextConvert.h"
#include "engine/values/Unicode.h"
#include "tests/ScreenTest.h"

namespace {

TEST(ChatGuard, TakesWhateverADotJoinsForALink) {
    const std::pair<std::string_view, bool> kCases[] = {
        {"see https://a.b/c", true}, {"WWW.x", true},        {"1.5", true}, {"e.g.", true}, {"lone", false},
        {"An end. And", false},      {"안녕.하세요", false}, {"", false}};
    for (const auto& [text, isLink] : kCases) EXPECT_EQ(ChatGuard::ContainsUrl(text), isLink) << text;
}

TEST(ChatGuard, LetsOtherTextsHoldTimesAndDatesButNoAddress) {
    for (const char* text : {"Raid um 20.30 Uhr", "Am 24.12. z.B. abends", "1.000 Gold", "Klar.Bis morgen"})
        EXPECT_FALSE(ChatGuard::ContainsAddress(text)) << text;
    for (const char* text : {"Gems at embers.example!", "EMBERS.EXAMPLE", "WWW.embers", "https://e"})
        EXPECT_TRUE(ChatGuard::ContainsAddress(text)) << text;
}

TEST(ChatGuard, KnowsTheSameMessageByItsWordsAndLength) {
    ChatGuard guard;
    EXPECT_FALSE(guard.IsDuplicate("", 0));
    // This text and the next one both normalise to "good morning" and come with length 13, so the
    // spacing makes no difference. The same words with length 12 count as new, and so do other
    // words of length 13.
    guard.MarkSent("good  morning", 13);
    EXPECT_TRUE(guard.IsDuplicate("good morning ", 13));
    EXPECT_FALSE(guard.IsDuplicate("good morning", 12));
    EXPECT_FALSE(guard.IsDuplicate("good evening!", 13));
    EXPECT_EQ(ChatGuard::Normalize("\u00a0a\u200bb \t c\ufeff "), "ab c");
}

TEST(RichTextConvert, LeavesNothingThatActsAsMarkup) {
    // One loose jamo among five characters passes, while two among seven, or one alone, fail. A
    // backslash followed by n is refused just as a real line break is.
    const std::pair<std::string_view, bool> kClean[] = {
        {"", true},       {"hello", true}, {"<b>x", false},      {"a < b", true},          {"a\nb", false},
        {"a\\nb", false}, {"ㄱ", false},   {"안녕하세ㅋ", true}, {"안녕하세요ㅋㅋ", false}};
    for (const auto& [text, isClean] : kClean) EXPECT_EQ(RichTextConvert::IsCleanMessage(text), isClean) << text;
    EXPECT_EQ(RichTextConvert::RemoveRichTextTags("a <b> c\\n", true), "a  c");
    EXPECT_EQ(RichTextConvert::RemoveRichTextTags(" a <b> cㅋ ", false), "a c");
}

struct BannedWords : ScreenTest {
    const BadWordFilter& filter = BadWordFilter::Instance();
    std::string word =
        std::string(Tables().Get<SubTable_ProhibitedWord>().Find(&SubTableItem_ProhibitedWord::type, 0)->id);
};

TEST_F(BannedWords, AreFoundInAnyShapeButNotAcrossSigns) {
    EXPECT_TRUE(filter.ContainsBadWord("x " + ToUpper(word) + "ge"));
    // A zero-width joiner does not hide the word, while the space in the next check does break it.
    // A word of one byte has no second part to split off, so it is let through.
    EXPECT_TRUE(filter.ContainsBadWord(word.substr(0, 1) + "\u200d" + word.substr(1)) || word.size() < 2);
    EXPECT_FALSE(filter.ContainsBadWord(word.substr(0, 1) + " " + word.substr(1)));
    EXPECT_FALSE(filter.ContainsBadWord(""));
    // The mask has one star per UTF-16 unit. The dragon in front takes four bytes but two units,
    // and must not shift the mask.
    EXPECT_EQ(filter.MaskBadWords("🐉 " + word + "ge!", '*'), "🐉 " + std::string(Utf16Length(word), '*') + "ge!");
}

}  // namespace
