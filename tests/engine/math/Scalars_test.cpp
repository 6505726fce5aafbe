#include "engine/math/Scalars.h"

#include <gmock/gmock.h>

namespace {

TEST(Scalars, WrapAlsoFromBelowZero) {
    EXPECT_EQ(Repeat(-1, 4), 3);
    EXPECT_EQ(Repeat(-1e-9f, 4), 0);
    EXPECT_EQ(Repeat(1, 0), 0);
    EXPECT_EQ(PingPong(5, 4), 3);
}

TEST(Scalars, SmoothDampArrivesAlikeAtAnyFrameRateAndNeverOvershoots) {
    const auto afterOneSecond = [](int frames, float velocity) {
        float value = 0;
        for (int i = 0; i < frames; ++i) value = SmoothDamp(value, 10, velocity, 0.5f, 1.f / float(frames));
        return value;
    };
    EXPECT_NEAR(afterOneSecond(2, 0), 9.084f, 1e-3);
    EXPECT_NEAR(afterOneSecond(60, 0), 9.084f, 1e-3);
    EXPECT_EQ(afterOneSecond(60, 500), 10);
}

}  // namespace
