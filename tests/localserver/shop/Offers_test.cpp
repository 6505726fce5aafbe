/*
 * Moves the local server's clock and stage with Order, then reads from the server's answers or the
 * client's player data which offers are open.
 */
#include "client/net/commands/ShopCommands.h"
#include "client/net/commands/StatusCommands.h"
#include "tests/localserver/OffersTest.h"
#include "tests/localserver/PeopleTest.h"

namespace {

using testing::Contains;

TEST_F(OffersTest, AnOfferIsCalledUpOnceADay) {
    EXPECT_EQ(Called("no_key"), std::vector<int64_t>{1130});
    EXPECT_EQ(Called("no_gem"), (std::vector<int64_t>{1130, 1131}));
    EXPECT_EQ(Ask<CanBuyTimeLimitPackage>({.type = "rune1"})->GetResult(), eStatus::InvalidType);
    // 7201 seconds is one second past two hours: the offer has run out, and a new call on the same
    // day does not open it again. Another 86400 seconds, a full day, does.
    Order("advance 7201");
    EXPECT_EQ(Called("no_key"), std::vector<int64_t>{});
    Order("advance 86400");
    EXPECT_EQ(Called("no_key"), std::vector<int64_t>{1130});
}

TEST_F(OffersTest, NobodyIsOfferedRunesWhoCanHaveNone) {
    const auto isOffered = [](int64_t product) { return MyPlayerData().weeklyPackage->Contains(product); };
    EXPECT_TRUE(isOffered(1140));
    EXPECT_FALSE(isOffered(1141));
    Order("stage 40");
    LogInAgain();
    EXPECT_TRUE(isOffered(1141));
}

TEST_F(PeopleTest, AFestivalsOfferEndsWhenItSays) {
    Order("stage 30");
    const auto endOn = [this](const std::string& day) {
        Order("clock " + day + "T12:00:00Z");
        Ask<PollingStatus>();
        return MyPlayerData().summonFestivalPackage->begin()->second.openingSec;
    };
    const int64_t end = endOn("2027-08-03");  // a Tuesday
    // Tuesday and Thursday share one end, while a week later the end has moved on.
    EXPECT_EQ(endOn("2027-08-05"), end);
    EXPECT_GT(endOn("2027-08-12"), end);
}

}  // namespace
