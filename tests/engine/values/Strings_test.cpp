#include "engine/values/Strings.h"

#include <gmock/gmock.h>

namespace {

using testing::ElementsAre;

TEST(Strings, TrimsWhiteSpaceOfAnyScriptButNoPartOfALetter) {
    EXPECT_EQ(Trim("\u3000\t a b\u00a0\r\n"), "a b");
    EXPECT_EQ(Trim("à"), "à");  // ends with the byte A0
    EXPECT_EQ(Trim("a \x85"), "a \x85");
    EXPECT_EQ(Trim("[a]b]", "[]"), "a]b");
    EXPECT_EQ(Trim("[]", "[]"), "");
}

TEST(Strings, SplitsJoinsAndReplaces) {
    EXPECT_THAT(Split("::a::::b", "::"), ElementsAre("", "a", "", "b"));
    EXPECT_THAT(Split("ab", ""), ElementsAre("ab"));
    EXPECT_THAT(SplitAtAny("a, b,", ", ", EmptyPieces::Drop), ElementsAre("a", "b"));
    EXPECT_EQ(Join(Split(",a,", ","), "--"), "--a--");
    EXPECT_EQ(ReplaceAll("aaa", "aa", "aaa"), "aaaa");
    EXPECT_EQ(ReplaceAll("a", "", "b"), "a");
}

TEST(Strings, EscapesAddresses) {
    EXPECT_EQ(EscapeUrl("a b&c=용~+"), "a%20b%26c%3D%EC%9A%A9~%2B");
    EXPECT_EQ(UnescapeUrl("%ec%9A%a9+%zz%-1%4"), "용+%zz%-1%4");
}

}  // namespace
