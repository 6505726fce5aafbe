/*
 * Checks a battle timer, written out by Beats as one sign after Init and one after each Update,
 * and the ranges of random values.
 */
#include <set>

#include <gmock/gmock.h>

#include "client/battle/actors/MinMaxRandom.h"
#include "client/reserve/battle/Timer.h"
#include "client/reserve/battle/Variables.h"

static std::string Beats(Timer timer, std::initializer_list<float> updates) {
    timer.Init();
    std::string beats(1, timer.isOnTime ? 'x' : '.');
    for (const float seconds : updates) {
        timer.Update(seconds);
        beats += timer.isOnTime ? 'x' : '.';
    }
    return beats;
}

TEST(SmallValues, ATimerBeatsAfterItsDelayAndCatchesUpOneByOne) {
    EXPECT_EQ(Beats({0, 1}, {0.5, 0.5, 0.5, 0.5}), "x.x.x");
    // After 1 + 0.5 + 2 = 3.5 s the beats of 1.5, 2.5 and 3.5 are due, but an Update reports one
    // at most. The first update of 0 s delivers the last beat, the second finds none.
    EXPECT_EQ(Beats({1.5, 1}, {1, 0.5, 2, 0, 0}), "..xxx.");
}

TEST(SmallValues, DrawsCoverTheirRangeAndNoMore) {
    IntVariable whole{.type = IntVariable::Kind::Random, .randomValue = {2, 4}};
    // The curve runs from 1 to 2 and is multiplied by 3, which gives 3 to 6.
    FloatVariable curved{.type = FloatVariable::Kind::CurveRandom, .curveRandomValue = {3, Curve::Linear(0, 1, 1, 2)}};
    std::set<int32_t> seen;
    for (int i = 0; i < 200; ++i) {
        whole.UpdateRandom();
        curved.UpdateRandom();
        seen.insert(whole.Value());
        EXPECT_NEAR(curved.Value(), 4.5, 1.501);
        EXPECT_NEAR(MinMaxRandom(5, 7).Value(), 6, 1);
    }
    EXPECT_THAT(seen, testing::ElementsAre(2, 3, 4));
    EXPECT_EQ(MinMaxRandom(5, 5).Value(), 5);
    EXPECT_EQ(MinMaxRandom(9).AverageValue(), 9);
}
