/*
 * Checks sampled entries of the precomputed power tables against fixed results, and the rounding
 * of a sum of tenths.
 */
#include "client/DOduradira/SharedWithServer/Define/PowValueDic.h"

#include <gtest/gtest.h>

#include "client/reserve/util/PowValueManager.h"

TEST(PowValueDic, HasTheServersValues) {
    const struct {
        int64_t exponent, level, value;
    } kCases[] = {
        {158566, 250, 634333363},       {158566, 547 * 250, 13926261248461},  // two thousandths below the next
        {158566, 56000, 3380740426650}, {158750, 150000, 16483326977410},    {8000, 150000, 259470},
        {150000, 10000, 100000000000},  {120500, 150000, 172659296545}};
    EXPECT_EQ(PowValueDic::dic().size(), 15);
    for (const auto& [exponent, level, value] : kCases) {
        // The tables hold one value per interval of levels, so the level is divided by the
        // interval to get the index.
        EXPECT_EQ(PowValueDic::dic().Find(exponent)->at(size_t(level / PowValueDic::interval)), value);
    }
}

TEST(PowValueManager, AddsTenthsInSinglePrecision) {
    // Sums of 0.5, 1.5 and 2.5 give 0, 2 and 2, which agrees with rounding halves to the even
    // neighbour.
    for (const auto& [count, sum] : {std::pair{0, 0}, {5, 0}, {15, 2}, {25, 2}})
        EXPECT_EQ(PowValueManager::Test3(count), sum) << count;
}
