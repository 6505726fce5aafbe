/*
 * Checks string helpers that count positions in UTF-16 units although the text is UTF-8, and name
 * helpers that match exactly.
 */
#include "client/DOduradira/Util/Extensions/StringExtension.h"

#include <gmock/gmock.h>

#include "client/DOduradira/SharedWithServer/Define/ModeId.h"

// The emoji fills two units, so three units from 1 take it and the a. Matches do not overlap: 용용
// is found at 2 and then at 6, not at 3.
TEST(StringExtension, CountsUtf16Units) {
    EXPECT_EQ(Replace("용😀ab", 1, 3, "-"), "용-b");
    EXPECT_EQ(Replace("용", 1, 0, "!"), "용!");
    EXPECT_THROW(Replace("용", 1, 1, ""), std::out_of_range);
    EXPECT_THROW(Replace("ab", -1, 2, ""), std::out_of_range);
    EXPECT_THAT(AllIndexesOf("😀용용용a용용", "용용"), testing::ElementsAre(2, 6));
    EXPECT_TRUE(AllIndexesOf("abc", "").empty());
}

TEST(StringExtension, TakesNamesExactly) {
    EXPECT_EQ(ToWithoutExtension("notes.txt.bak"), "notes");
    EXPECT_EQ(ToWithoutExtension("notes"), "notes");
    EXPECT_EQ(ToEnum<ModeId>("Raid"), ModeId::Raid);
    for (const char* name : {"raid", "6", ""}) EXPECT_EQ(ToEnum<ModeId>(name), ModeId::Campaign);
}
