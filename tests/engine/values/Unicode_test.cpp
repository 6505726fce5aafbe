#include "engine/values/Unicode.h"

#include <gmock/gmock.h>

namespace {

TEST(Unicode, DamagedBytesAreReadOneByOne) {
    EXPECT_TRUE(IsValidUtf8("a용🐉\ufffd"));
    for (const char* text : {"\x80", "\xc0\xaf", "\xed\xa0\x80", "\xf4\x90\x80\x80", "a\xec\x9a"}) {
        EXPECT_FALSE(IsValidUtf8(text));
    }
    EXPECT_EQ(ToUtf8(ToCodePoints("\xec\x9az")), "\ufffd\ufffdz");
    EXPECT_EQ(ToNfc("\xff"), "\ufffd");
}

TEST(Unicode, CountsUtf16UnitsAndKeepsPairsWhole) {
    constexpr std::string_view kText = "용🐉a";
    EXPECT_EQ(Utf16Length(kText), 4u);
    EXPECT_EQ(kText.substr(OffsetOfUtf16(kText, 1)), "🐉a");
    EXPECT_EQ(kText.substr(OffsetOfUtf16(kText, 2)), "🐉a") << "from the second half of the pair";
    EXPECT_EQ(OffsetOfUtf16(kText, 9), kText.size());
    EXPECT_EQ(ToUtf16(kText), u"용🐉a");
    EXPECT_EQ(ToUtf8(u"🐉\xd83d!"), "🐉\ufffd!");
}

TEST(Unicode, ChangesCaseAndComposes) {
    EXPECT_EQ(ToUpper("éßiя용"), "ÉßIЯ용");
    EXPECT_EQ(ToLower("ÉIЯ"), "éiя");
    EXPECT_EQ(FoldCase("Maße"), FoldCase("MASSE"));
    EXPECT_EQ(FoldCase(""), "");
    EXPECT_TRUE(EqualsIgnoringCase("Éa", "éA"));
    EXPECT_LT(CompareIgnoringCase("a", "AB"), 0);
    EXPECT_EQ(ToNfc("e\u0301\u110b\u116d\u11bc"), "é용");
}

}  // namespace
