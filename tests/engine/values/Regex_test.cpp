/*
 * Checks searching, replacing and splitting with regular expressions on UTF-8 text, and that bad
 * or runaway patterns end in a RegexError.
 */
#include "engine/values/Regex.h"

#include <gmock/gmock.h>

namespace {

using testing::ElementsAre;
using testing::HasSubstr;
using testing::ThrowsMessage;

TEST(Regex, FindsGroupsThatShareAName) {
    const Regex tag("(?i)<color=(?<color>[a-z]+)>|<#(?<color>[0-9a-f]{6})>");
    const auto matches = tag.FindAll("용<COLOR=red>a<#00FF00>");
    ASSERT_EQ(matches.size(), 2u);
    // Positions count bytes, and 용 takes three.
    EXPECT_EQ(matches[0].Start(), 3u);
    EXPECT_EQ(matches[0].Group("color"), "red");
    EXPECT_EQ(matches[1].Group("color"), "00FF00");
    // A name the pattern doesn't have gives an empty text.
    EXPECT_EQ(matches[1].Group("size"), "");
    EXPECT_FALSE(tag.Find("<color=red>", 1));
    // A start past the end finds nothing and doesn't throw.
    EXPECT_FALSE(tag.Find("", 1));
}

TEST(Regex, ReplacesAndSplits) {
    // $$ writes a dollar sign, and a lone $ at the end stays. Empty matches step over whole
    // characters, so 용 isn't torn apart, and an invalid byte is kept as it is.
    const struct {
        std::string_view pattern, text, replacement, expected;
    } cases[] = {{R"([^\p{L}\p{M}\p{Nd}])", "용 é_7🐉", "", "용é7"},
                 {R"((\w+)=(?<value>\w+))", "용=1", "${value}$$1$1$", "1$1용$"},
                 {"a*", "용aab", "-", "-용--b-"},
                 {"z", "\xffz", "y", "\xffy"},
                 {"^", {}, "!", "!"}};
    for (const auto& [pattern, text, replacement, expected] : cases) {
        EXPECT_EQ(Regex(pattern).Replace(text, replacement), expected) << pattern;
    }
    // A comma splits only if an even number of quotes follows it, so the one inside "b,c" stays.
    EXPECT_THAT(Regex(R"(,(?=(?:[^"]*"[^"]*")*(?![^"]*")))").Split(R"(a,"b,c",)"), ElementsAre("a", R"("b,c")", ""));
}

TEST(Regex, SaysWhatIsWrongInsteadOfHanging) {
    EXPECT_THAT([] { Regex("(a"); }, ThrowsMessage<RegexError>(HasSubstr("parenthesis")));
    // Sixty letters can be divided among the nested repeats in about 2^59 ways, so the search has
    // to give up at a limit.
    EXPECT_THAT([] { Regex("(a+)+$").IsMatch(std::string(60, 'a') + "!"); },
                ThrowsMessage<RegexError>(HasSubstr("limit")));
}

}  // namespace
