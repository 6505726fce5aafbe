/*
 * Checks that random draws repeat for a given seed and spread evenly. The statistical tests use
 * fixed seeds and count 12,000 draws against the expected share.
 */
#include "engine/values/Random.h"

#include <map>

#include <gmock/gmock.h>

namespace {

using testing::ElementsAre;
using testing::Pair;

constexpr int kDraws = 12'000;

// Accepts less than a tenth of deviation to either side: for 4000, counts from 3601 to 4399.
auto About(int count) { return testing::AllOf(testing::Gt(count * 9 / 10), testing::Lt(count * 11 / 10)); }

TEST(Random, OneSeedRepeatsAlsoTheGeneratorsMadeAfterIt) {
    const auto run = [](uint64_t seed) {
        // Generators made without a seed depend on the shared one, so replacing it makes them
        // repeat as well.
        Random::Shared() = Random(seed);
        return std::vector{Random::Shared().NextBits(), Random().NextBits(), Random().NextBits()};
    };
    const auto draws = run(7);
    EXPECT_EQ(run(7), draws);
    EXPECT_NE(run(8), draws);
    EXPECT_NE(draws[1], draws[2]);
}

TEST(Random, IntegersAndShufflesAreEven) {
    Random random(1);
    std::map<int, int> numbers, negativeOverWholeRange;
    std::map<std::string, int> orders;
    for (int i = 0; i < kDraws; ++i) {
        // The upper end is excluded, so only -1, 0 and 1 turn up.
        ++numbers[random.NextInt(-1, 2)];
        // The width of this range doesn't fit in an int64_t, so a signed subtraction would
        // overflow.
        ++negativeOverWholeRange[random.NextInt64(INT64_MIN, INT64_MAX) < 0];
        std::string order = "abc";
        random.Shuffle(order);
        ++orders[order];
    }
    const auto third = About(kDraws / 3);
    EXPECT_THAT(numbers, ElementsAre(Pair(-1, third), Pair(0, third), Pair(1, third)));
    EXPECT_THAT(negativeOverWholeRange[true], About(kDraws / 2));
    // Three letters have six orders, each expected about 2000 times.
    EXPECT_THAT(orders, testing::Each(Pair(testing::_, About(kDraws / 6))));
    EXPECT_EQ(random.NextInt(5, 5), 5);
}

TEST(Random, PointsFillTheirShapeEvenly) {
    Random random(2);
    int innerCircle = 0, innerSphere = 0;
    for (int i = 0; i < kDraws; ++i) {
        innerCircle += random.InUnitCircle().Length() < 0.5f;
        innerSphere += random.InUnitSphere().Length() < 0.5f;
        ASSERT_NEAR(random.OnUnitSphere().Length(), 1, 1e-6);
        ASSERT_NEAR(random.NextFloat(-3, -1), -2, 1);
    }
    // Half the radius covers a quarter of the area and an eighth of the volume. Drawing the radius
    // evenly would put half of the points there.
    EXPECT_THAT(innerCircle, About(kDraws / 4));
    EXPECT_THAT(innerSphere, About(kDraws / 8));
}

}  // namespace
