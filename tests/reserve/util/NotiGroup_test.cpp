/*
 * Tests that a group, itself an item, is lit through nested groups and that an empty one is not.
 */
#include "client/reserve/util/NotiGroup.h"

#include <gmock/gmock.h>

TEST(NotiGroup, IsLitByAnyItemBelowIt) {
    struct : INotiItem {
        bool IsNotied() const override { return true; }
    } lit;
    NotiGroup outer, unlit, inner;
    outer.Add_to_iNotiItem_List(unlit);
    outer.Add_to_iNotiItem_List(inner);
    EXPECT_FALSE(outer.IsNotied());

    EXPECT_TRUE(inner.Add_to_iNotiItem_List(lit));
    EXPECT_FALSE(inner.Add_to_iNotiItem_List(lit));
    EXPECT_TRUE(outer.IsNotied());

    EXPECT_TRUE(inner.Remove_from_iNotiItem_List(lit));
    // One removal is enough, so the refused second add left no extra entry.
    EXPECT_FALSE(inner.Remove_from_iNotiItem_List(lit));
    EXPECT_FALSE(outer.IsNotied());
}
