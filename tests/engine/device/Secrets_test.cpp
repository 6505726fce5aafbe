#include "engine/device/Secrets.h"

#include <gmock/gmock.h>

TEST(Secrets, ReadsItsLinesAndNamesABadSettingWithoutItsValue) {
    const Secrets secrets("token = a=b\r\n\nphase=123\nmask=41ff\nempty=\n");
    EXPECT_EQ(secrets.Get("token"), "a=b");
    EXPECT_EQ(secrets.GetNumber("phase"), 123);
    EXPECT_EQ(secrets.GetBytes("mask", 2), "A\xff");

    EXPECT_THROW(secrets.Get("empty"), std::runtime_error);
    EXPECT_THROW(secrets.Get("absent"), std::runtime_error);
    EXPECT_THROW(secrets.GetNumber("token"), std::runtime_error);
    EXPECT_THAT([&] { secrets.GetBytes("mask", 3); },
                testing::ThrowsMessage<std::runtime_error>(
                    testing::AllOf(testing::HasSubstr("mask"), testing::Not(testing::HasSubstr("41ff")))));
}
