/*
 * Covers small helpers that share no state, mostly at the edges of their input: versions, ranges,
 * digits, polygons, curves, textures and enumerations looked up by name.
 */
#include <gmock/gmock.h>

#include "client/DOduradira/SharedWithServer/Define/ModeId.h"
#include "client/DOduradira/Util/Scene/LayerType.h"
#include "client/reserve/util/AnimationCurveUtil.h"
#include "client/reserve/util/CollisionUtil.h"
#include "client/reserve/util/EnumSelector.h"
#include "client/reserve/util/IntExtension.h"
#include "client/reserve/util/Interpolation.h"
#include "client/reserve/util/TextureUtil.h"
#include "client/reserve/util/Version.h"
#include "engine/draw/Draw.h"

TEST(Version, ComparesNumbersAndRefusesAllElse) {
    // The first differing number decides, so 1.2.10 is above 1.2.9. Spaces, signs and leading
    // zeros are accepted. There is no answer for unequal lengths, text or a number beyond 32 bits,
    // even if an earlier part would have decided.
    const std::tuple<std::string_view, std::string_view, std::optional<bool>> cases[] = {
        {"1.2.10", "1.2.9", true}, {"1.9", "2.0", false},       {"1.0", "1.0", true},
        {" 1 .+02", "1.2", true},  {"1.-1", "1.0", false},      {"1.2", "1.2.0", {}},
        {"2.a", "1.0", {}},        {"2.0", "1.2147483648", {}}, {"", "", {}},
    };
    for (const auto& [a, b, isAsHigh] : cases) EXPECT_EQ(Version::IsEqualOrHigher(a, b), isAsHigh) << a << " " << b;
}

TEST(Version, FindsTheLastOfTheHighest) {
    // A single version comes back unread, but among several an unreadable one empties the result.
    // The search starts from zeros, which is why two negative versions give 0.0, and an equal
    // later one replaces the earlier.
    const std::pair<std::vector<std::string>, std::string_view> cases[] = {
        {{}, ""},
        {{"x"}, "x"},
        {{"1.0", "x"}, ""},
        {{"1.0.1", "1.2.0", "1.1.9"}, "1.2.0"},
        {{"1.2", "1.02"}, "1.02"},
        {{"-1.0", "-2.0"}, "0.0"},
    };
    for (const auto& [versions, highest] : cases) EXPECT_EQ(Version::Get_HighestVersion(versions), highest);
}

TEST(Interpolation, RemapsBeyondItsRangesAndGivesZeroForAPoint) {
    EXPECT_EQ(Interpolation::Remap(15, 0, 10, 100, 200), 250);
    // An empty source range would divide by zero. An empty target also gives 0, not its one value
    // of 100.
    EXPECT_EQ(Interpolation::Remap(5, 0, 0, 100, 200), 0);
    EXPECT_EQ(Interpolation::Remap(5, 0, 10, 100, 100), 0);
}

TEST(IntExtension, CountsDigitsUpToTheLimits) {
    // The sign is not counted. The eighteen nines would round up to 10^18 as a double, and
    // INT64_MIN has no positive counterpart.
    const std::pair<int64_t, int> cases[] = {
        {0, 1}, {-9, 1}, {-10, 2}, {INT32_MIN, 10}, {999'999'999'999'999'999, 18}, {INT64_MAX, 19}, {INT64_MIN, 19}};
    for (const auto& [number, digits] : cases) EXPECT_EQ(Digit(number), digits) << number;
}

TEST(CollisionUtil, TellsInsideFromOutsideOfANotchedPolygon) {
    // The notch reaches down to (2, 2), so (2, 3) lies between the horns and is outside, while
    // (0.5, 3) is in the left one. The points at height 2 are level with the notch's corner, where
    // a crossing could be counted twice.
    std::vector<Vector3> upright{{0, 0}, {4, 0}, {4, 4}, {2, 2}, {0, 4}}, flat;
    for (const Vector3 vertex : upright) flat.push_back({vertex.x, 9, vertex.y});
    const std::tuple<float, float, bool> cases[] = {{2, 1, true}, {2, 3, false},  {0.5, 3, true},
                                                    {1, 2, true}, {-1, 2, false}, {5, 1, false}};
    for (const auto& [x, y, isInside] : cases) {
        // The third coordinate differs from the polygon's and must be ignored.
        EXPECT_EQ(CollisionUtil::IsInside2DPolygon({x, y, 7}, upright), isInside) << x << ' ' << y;
        EXPECT_EQ(CollisionUtil::IsInside2DPolygonXZ({x, 7, y}, flat), isInside) << x << ' ' << y;
    }
    EXPECT_FALSE(CollisionUtil::IsInside2DPolygon({}, {}));
}

TEST(AnimationCurveUtil, WantsKeysAtBothEnds) {
    EXPECT_TRUE(AnimationCurveUtil::Check_NormalizedCurve(Curve::Linear(0, 3, 1, 4), 3, 4));
    EXPECT_FALSE(AnimationCurveUtil::Check_NormalizedCurve(Curve::Linear(0, 3, 1, 4), 3, 5));
    // The curve must end at time 1; this one ends at 2. An empty curve fails too, even when both
    // values asked for are 0.
    EXPECT_FALSE(AnimationCurveUtil::Check_NormalizedCurve(Curve::Linear(0, 3, 2, 4)));
    EXPECT_FALSE(AnimationCurveUtil::Check_NormalizedCurve({}, 0, 0));
}

TEST(TextureUtil, FillsAPicture) {
    EXPECT_EQ(Draw::Read(TextureUtil::Create_Texture(2, 3, Color::Hex(0xff8000))),
              (Pixels{2, 3, std::vector(6, Rgba::Hex(0xff8000))}));
    // A size below zero gives no texture.
    EXPECT_FALSE(TextureUtil::Create_Texture(-1, 3, {}));
}

TEST(EnumSelector, KnowsTheClientsEnumerationsByName) {
    // Addresses are compared, so the result must be the shared table of names, not a copy.
    EXPECT_EQ(EnumSelector{.enumTypeName = "LayerType"}.Get_EnumType(), &NamesOf(LayerType{}));
    EXPECT_EQ(EnumSelector{.enumTypeName = "DOduradira.ModeId"}.Get_EnumType(), &NamesOf(ModeId{}));
    // The start of a name is not enough.
    EXPECT_FALSE(EnumSelector{.enumTypeName = "Mode"}.Get_EnumType());
    EXPECT_FALSE(EnumSelector().Get_EnumType());
}
