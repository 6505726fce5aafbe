#include "client/ui/events/EventUIUtil.h"

#include "tests/Game.h"

namespace {

constexpr int64_t kNow = 1'736'942'400;  // 2025-01-15 12:00, where a test player's clock stands

TEST(EventTimes, ComeInSecondsOrMilliseconds) {
    for (const auto& [time, expected] : std::initializer_list<std::pair<int64_t, int64_t>>{
             {-5, 0}, {0, 0}, {1, 1000}, {99'999'999'999, 99'999'999'999'000}, {100'000'000'000, 100'000'000'000}})
        EXPECT_EQ(EventUIUtil::NormalizeUnixMs(time), expected) << time;
}

TEST(EventTimes, AreToldByTheirTwoLargestParts) {
    const TestPlayer player(kRealTables);
    for (const auto& [remains, expected] :
         std::initializer_list<std::pair<TimeSpan, std::string>>{{{24, 0, 0}, "1d 0h"},
                                                                 {{23, 59, 59}, "23h 59m"},
                                                                 {{0, 1, 0}, "1m 0s"},
                                                                 {{0, 0, 59}, "59s"},
                                                                 {{}, "Counting…"}})
        EXPECT_EQ(EventUIUtil::FormatRemainTime(remains), expected);
    EXPECT_EQ(EventUIUtil::FormatRemainTimeNoSettlement({}), "0s");
    EXPECT_EQ(EventUIUtil::FormatRemainTimeMsUtc(0), "");
}

TEST(EventTimes, OfASeasonLeadToItsSettlement) {
    const TestPlayer player(kRealTables);
    struct Case {
        int64_t end, settlement;
        bool isSettling;
        std::string_view text;
    };
    for (const Case& each : {Case{kNow, kNow, true, "Counting…"}, Case{kNow - 1, kNow - 5, false, "Counting…"},
                             Case{kNow + 9000, kNow + 3600, false, "1h 0m"}, Case{kNow + 3600, 0, false, "1h 0m"},
                             Case{0, 0, false, ""}}) {
        EXPECT_EQ(EventUIUtil::IsSettlementPeriod(each.end, each.settlement), each.isSettling) << each.text;
        EXPECT_EQ(EventUIUtil::FormatSeasonRemainTime(each.end, each.settlement), each.text);
    }
}

}  // namespace
