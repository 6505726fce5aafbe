/*
 * Checks the weighted draw by drawing 4000 times from a seeded shared generator and counting each
 * index, and the rank colours by asking at both ends of each band.
 */
#include "client/DOduradira/Util/Game/GameUtil.h"

#include <map>

#include <gmock/gmock.h>

#include "client/DOduradira/Util/Game/RankColor.h"
#include "client/reserve/util/ColorExtension.h"
#include "engine/values/Random.h"

TEST(GameUtil, PicksByWeight) {
    // Negative weights count as nothing, and -1 means that no weight is left to draw from. Two
    // weights of INT32_MAX need a sum wider than 32 bits.
    const std::pair<std::vector<int32_t>, std::map<int32_t, int>> cases[] = {
        {{}, {{-1, 4000}}},
        {{0, 0}, {{-1, 4000}}},
        {{3, 0, 1}, {{0, 3000}, {2, 1000}}},
        {{-2, 3}, {{1, 4000}}},
        {{INT32_MAX, INT32_MAX}, {{0, 2000}, {1, 2000}}}};
    Random::Shared() = Random(1);
    for (const auto& [weights, expected] : cases) {
        std::map<int32_t, int> picks;
        for (int i = 0; i < 4000; ++i) ++picks[GameUtil::PickIndex(weights)];
        // Counts the indexes before picks[index] below can add any, so that an index of weight
        // zero, once drawn, fails.
        EXPECT_EQ(picks.size(), expected.size());
        for (const auto& [index, times] : expected) EXPECT_NEAR(picks[index], times, 120);
    }
}

TEST(RankColor, ChangesAtTheEdgesOfItsBands) {
    const std::tuple<int, int, Color> cases[] = {
        {-1, 0, ConvertToColor(140, 140, 140, 255)},     {1, 1, ConvertToColor(255, 66, 209, 255)},
        {2, 2, ConvertToColor(255, 66, 82, 255)},        {3, 3, ConvertToColor(255, 218, 66, 255)},
        {4, 30, ConvertToColor(255, 165, 66, 255)},      {31, 100, ConvertToColor(144, 66, 255, 255)},
        {101, 250, ConvertToColor(66, 113, 255, 255)},   {251, 700, ConvertToColor(18, 176, 0, 255)},
        {701, 2000, ConvertToColor(207, 207, 207, 255)}, {2001, INT32_MAX, RankColor::GRAY}};
    for (const auto& [first, last, color] : cases)
        EXPECT_TRUE(RankColor::Get(first) == color && RankColor::Get(last) == color) << first;
}
