/*
 * Checks two things about the battle configuration: the shared instance's damage offsets are
 * ranges, with x as the lower end and y as the upper, that stay within 3 of zero, and a parsed
 * offset list can be looked up by key.
 */
#include "client/battle/control/InGameConfig.h"

#include "engine/formats/Json.h"
#include "tests/support/TestDevice.h"

namespace {

TEST(InGameConfig, TheContentsOwnPutsNumbersNearTheirTarget) {
    const TestDevice device;
    const InGameConfig& config = InGameConfig::Instance();
    for (const Vector2 room : {config.damageXOffset, config.damageYOffset}) {
        EXPECT_LT(room.x, room.y);
        EXPECT_GT(room.x, -3);
        EXPECT_LT(room.y, 3);
    }
    InGameConfig::Clear();
}

TEST(InGameConfig, OffsetsAreFoundByTheirKeys) {
    InGameConfig::SpawnZOffsetInfo info;
    ASSERT_TRUE(
        FromJson(R"({"offsetDataList": [{"key": "near", "offsetValue": 2}, {"key": "far", "offsetValue": 7}]})", info));
    EXPECT_EQ(info.OffsetDataDic().ValueOr("far"), 7);
    EXPECT_EQ(info.OffsetDataDic().size(), 2u);
}

}  // namespace
