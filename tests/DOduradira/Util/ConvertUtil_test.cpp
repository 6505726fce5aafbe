#include "client/DOduradira/Util/ConvertUtil.h"

#include <gmock/gmock.h>

#include "client/DOduradira/Util/EncodeUtil.h"
#include "engine/formats/JsonTree.h"
#include "tests/support/TestDevice.h"

using testing::HasSubstr, testing::Not, testing::StartsWith;

namespace {

struct Parcel {
    std::string name;
    std::vector<int32_t> counts;
    FIELDS(Parcel, name, counts);
};

}  // namespace

TEST(ConvertUtil, RoundsUnixTimesToTheEvenNeighbour) {
    const std::pair<int64_t, int64_t> cases[] = {{4999, 0},  {5000, 0},   {5001, 1},   {15000, 2},
                                                 {-5000, 0}, {-5001, -1}, {-15000, -2}};
    for (const auto& [ticks, milliseconds] : cases)
        EXPECT_EQ(ConvertUtil::ConvertDateTimeToUnixTime(DateTime::kUnixEpoch.AddTicks(ticks)), milliseconds) << ticks;
    EXPECT_EQ(ConvertUtil::ConvertDateTimeToUnixTime(DateTime(9999, 1, 1).AddTicks(5001)) % 1000, 1);

    TestDevice device;
    device.clock.Set(DateTime::FromUnixMilliseconds(1'700'000'001'500));
    EXPECT_EQ(ConvertUtil::ConvertUtcNowToUnixTime(), 1'700'000'002);
}

TEST(ConvertUtil, ReadsOnlyIntegersAsExtendedDates) {
    const auto read = [](const char* json) {
        return ConvertUtil::ConvertExtendedJSONDateToDateTime(JsonTree::Parse(json));
    };
    EXPECT_EQ(ConvertUtil::ConvertDateTimeToExtendedJSONDate(read(R"({"$date":-1})")).ToString(), R"({"$date":-1})");
    EXPECT_EQ(read("{}"), DateTime::kMin);
    for (const char* json :
         {R"({"$date":"5"})", R"({"$date":1.5})", R"({"$date":null})", R"({"$date":999999999999999})"})
        EXPECT_ANY_THROW(read(json)) << json;
}

TEST(ConvertUtil, FindsTheCalendarDayOnTheOtherSideOfAnOffset) {
    EXPECT_EQ(ConvertUtil::ConvertUtcDateTimeToLocalDate({2024, 3, 1, 20, 30}, 540).ToString(), "2024-03-02T00:00:00Z");
    EXPECT_EQ(ConvertUtil::ConvertLocalDateTimeToUtcDate({2024, 3, 2, 3}, 540), DateTime(2024, 3, 1));
    EXPECT_EQ(ConvertUtil::ConvertLocalDateTimeToUtcDate(DateTime::kMin, 540), DateTime::kMin);
}

TEST(ConvertUtil, DescribesTwoCausesAndNoMore) {
    const auto fail = [](const auto& self, int depth) -> void {
        try {
            if (depth == 3) throw std::logic_error("level 3");
            self(self, depth + 1);
        } catch (const std::exception&) {
            if (depth == 3) throw;
            std::throw_with_nested(std::runtime_error("level " + std::to_string(depth)));
        }
    };
    try {
        fail(fail, 0);
    } catch (const std::exception& exception) {
        EXPECT_THAT(ConvertUtil::GetExceptionLogStr(exception),
                    AllOf(StartsWith("level 0\r\n - Exception.Type: "), HasSubstr(" - InnerException.Message: level 1"),
                          HasSubstr(" - InnerInnerException.Message: level 2"), Not(HasSubstr("level 3"))));
    }
}

TEST(ConvertUtil, PacksARecordAndSaysWhyOneCantBeUnpacked) {
    const Parcel parcel{"용 <&>", {1, -2}};
    const auto packed = ConvertUtil::ConvertDataToXmlBin(&parcel);
    const auto unpacked = ConvertUtil::ConvertXmlBinToData<Parcel>(packed.data);
    ASSERT_TRUE(packed.success && unpacked.success) << packed.error << unpacked.error;
    EXPECT_EQ(std::tie(unpacked.data->name, unpacked.data->counts), std::tie(parcel.name, parcel.counts));
    EXPECT_THAT(ConvertUtil::ConvertDataToXmlBin<Parcel>(nullptr).error, StartsWith("[CU][CDTXB] data"));

    const std::pair<std::optional<std::string>, std::string> cases[] = {
        {std::nullopt, "xmlBin 값 확인하는 중 실패 #1."},
        {"", "xmlBin 값 확인하는 중 실패 #2."},
        {std::string(1536, 'x'), "압축 해제하는 중 예외 발생.\r\n xmlBin.Size: 1.5kb"},
        {EncodeUtil::Compress(""), "압축 해제하는 중 실패."},
        {EncodeUtil::Compress("<Parcel>"), "직렬화 해제하는 중 실패 #1."}};
    for (const auto& [bytes, error] : cases) {
        const auto result = ConvertUtil::ConvertXmlBinToData<Parcel>(bytes);
        EXPECT_FALSE(result.success || result.data);
        EXPECT_THAT(result.error, StartsWith("[CU][CXBTD] " + error));
    }
}
