#include <gmock/gmock.h>

#include "engine/math/RectMath.h"

namespace {

TEST(Rect, EdgesAndEmptyOnesDoNotCount) {
    const Rect a{1, 1, 4, 4}, b{3, -1, 4, 3};
    EXPECT_EQ(Intersection(a, b), Rect(3, 1, 2, 1));
    EXPECT_FALSE(Overlaps(a, {5, 1, 4, 4}));
    EXPECT_FALSE(Overlaps(a, {9, 9, 1, 1}));
    EXPECT_TRUE(a.Contains({1, 1}));
    EXPECT_FALSE(a.Contains({5, 2}));
}

}  // namespace
