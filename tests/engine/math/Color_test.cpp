#include <gmock/gmock.h>

#include "engine/math/ColorMath.h"
#include "engine/math/Gradient.h"

namespace {

TEST(Color, ReadsEveryFormAndRefusesTheRest) {
    const std::pair<std::string_view, std::string_view> cases[] = {
        {"#f80", "FF8800FF"},     {"#f808", "FF880088"},    {"#0a1B2c", "0A1B2CFF"}, {"#0a1b2c3d", "0A1B2C3D"},
        {"Orange", "FFA500FF"},   {"2 0.2 -1", "FF3300FF"}, {"#12345", "refused"},   {"#ggg", "refused"},
        {"1 1 1 1 1", "refused"}, {"1 1", "refused"},       {"", "refused"}};
    for (const auto& [text, expected] : cases) {
        Color color;
        EXPECT_EQ(Color::Parse(text, color) ? ToHexRgba(color) : "refused", expected) << text;
    }
}

TEST(Gradient, BlendsBetweenItsKeysAndHoldsBeyondThem) {
    const Gradient gradient{{{0.25f, {1, 0, 0, 1}}, {0.5f, {0, 1, 0, 1}}, {1, {0, 0, 1, 0}}}};
    EXPECT_EQ(gradient.Evaluate(0), Color(1, 0, 0, 1));
    EXPECT_EQ(gradient.Evaluate(0.75f), Color(0, 0.5f, 0.5f, 0.5f));
    EXPECT_EQ(gradient.Evaluate(7), Color(0, 0, 1, 0));
    EXPECT_EQ(Gradient().Evaluate(0), Color());
}

}  // namespace
