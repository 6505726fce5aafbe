#include "client/battle/control/InGameConfig.h"

#include "engine/formats/Json.h"
#include "tests/support/TestDevice.h"

namespace {

TEST(InGameConfig, TheContentsOwnPutsNumbersNearTheirTarget) {
    const TestDevice device;
    const InGameConfig& config = InGameConfig::Instance();
    EXPECT_EQ(config.damageXOffset, Vector2(-1, 1));
    EXPECT_EQ(config.damageYOffset, Vector2(0, 0.5f));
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
