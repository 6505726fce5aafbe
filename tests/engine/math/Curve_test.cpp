#include "engine/math/Curve.h"

#include <cmath>

#include <gmock/gmock.h>

#include "engine/base/CopyValue.h"

namespace {

TEST(Curve, FollowsItsTangents) {
    const Curve cube{{{1, 1, 3, 3}, {3, 27, 27, INFINITY}, {4, 0}}};
    EXPECT_FLOAT_EQ(cube.Evaluate(1.5f), 3.375f);
    EXPECT_EQ(cube.Evaluate(3.9f), 27);
    EXPECT_EQ(cube.Evaluate(4), 0);
    EXPECT_FLOAT_EQ(Curve::EaseInOut(0, 0, 1, 1).Evaluate(0.25f), 0.15625f);
    EXPECT_EQ(Curve().Evaluate(1), 0);
}

TEST(Curve, HoldsOrRepeatsBeyondItsKeys) {
    const struct {
        CurveWrap wrap;
        float before, after;
    } cases[] = {{CurveWrap::Clamp, 0, 8}, {CurveWrap::Loop, 6, 2}, {CurveWrap::PingPong, 2, 6}};
    for (const auto& [wrap, before, after] : cases) {
        Curve authored = Curve::Linear(1, 0, 3, 8), curve;
        authored.preWrap = authored.postWrap = wrap;
        CopyValue(kType<Curve>, &curve, &authored);
        EXPECT_FLOAT_EQ(curve.Evaluate(0.5f), before);
        EXPECT_FLOAT_EQ(curve.Evaluate(3.5f), after);
        curve.keys = {{1, 5}};
        EXPECT_EQ(curve.Evaluate(9), 5);
    }
}

}  // namespace
