/*
 * Plays the paid offers through against the test server: the trail with its free and paid steps,
 * the weekly packages, and the offers that are called up for a while. Each test begins with a new
 * player at stage 30 and moves the server's clock with advance, counted in seconds, so a week is
 * 604800. Requests go out through Ask, and the outcome is read from the answer, from Kept or from
 * MyPlayerData.
 */
#include "client/DOduradira/JPlayerDataManager.h"
#include "client/DOduradira/Services/JTimer.h"
#include "client/DOduradira/SharedWithServer/Define/AssetId.h"
#include "client/data/player/account/SubPlayerData_GameInfo.h"
#include "client/net/PacketEnum.h"
#include "client/net/commands/EventCommands.h"
#include "client/net/commands/ShopCommands.h"
#include "client/net/commands/StatusCommands.h"
#include "tests/OnlineTest.h"

namespace {

using enum PacketEnum;

struct OffersTest : OnlineTest {
    static constexpr int64_t kTrail = 1;

    OffersTest() {
        Order("stage 30");
        QuickStart();
    }

    eStatus Take(int32_t step) { return Ask<BuyRelayShop>({.eventId = kTrail, .group = 1, .step = step})->GetResult(); }
    eStatus Pay(int64_t product, std::string receipt) {
        return Ask<Iap>({.product_id = product,
                         .market_pid = fmt::format("embernest.relaya.{}", product),
                         .bypass = std::move(receipt)})
            ->GetResult();
    }
    RelayEventInfo Trail() { return Ask<RelayShopInfo>({.eventId = kTrail})->eventInfo.at(0); }
    std::vector<int64_t> Called(std::string type) {
        std::vector<int64_t> products;
        const auto answer = Ask<CanBuyTimeLimitPackage>({.type = std::move(type)});
        for (const auto& [id, offer] : *answer->timeLimitPackage) products.push_back(id);
        return products;
    }
};

TEST_F(OffersTest, TheTrailIsTakenStepByStepAndPaidOnce) {
    EXPECT_EQ(Take(2), eStatus::NotYet);
    EXPECT_EQ(Ask<BuyProduct>({.product_id = 1301})->GetResult(), eStatus::InvalidProduct);
    EXPECT_EQ(Take(1), eStatus::Success);
    EXPECT_EQ(Take(1), eStatus::NotYet);
    EXPECT_EQ(Take(2), eStatus::Success);
    // Step 3 is next but costs money, so without a payment the answer asks for the receipt.
    EXPECT_EQ(Take(3), eStatus::NotExistReceipt);

    // The step is his with the receipt. To say so again changes nothing.
    const BigInt gems = Kept().Count(AssetId::Asset_GemCash);
    EXPECT_EQ(Pay(1303, "first"), eStatus::Success);
    EXPECT_EQ(Trail().step, 3);
    EXPECT_EQ(Take(3), eStatus::Success);
    EXPECT_EQ(Take(3), eStatus::Success);
    EXPECT_EQ(std::pair(Trail().step, Trail().point), std::pair(3, 50));
    // The 250 gems are counted once, though Pay and two calls of Take(3) have all succeeded.
    EXPECT_EQ(Kept().Count(AssetId::Asset_GemCash), gems + 250);

    // He has paid for a step that is not his next: the goods come, and the trail waits.
    EXPECT_EQ(Pay(1306, "second"), eStatus::Success);
    EXPECT_EQ(Trail().step, 3);
    // 850 is the 250 of before and 600 for this purchase.
    EXPECT_EQ(Kept().Count(AssetId::Asset_GemCash), gems + 850);
    Order("advance 604800");
    EXPECT_EQ(Trail().step, 0);
}

TEST_F(OffersTest, ANewWeekBringsItsOffersAndGiftsWhileHePlays) {
    const auto endOfWeeks = [] { return MyPlayerData().weeklyPackage->At(1140).End(); };
    const DateTime before = endOfWeeks();
    const auto hasGift = [] { return MyPlayerData().Get<SubPlayerData_GameInfo>().IsRedDot("RelayShop"); };
    Take(1);
    // After step 1 the free step 2 is waiting, and that lights the dot.
    EXPECT_TRUE(hasGift());
    Take(2);
    EXPECT_FALSE(hasGift()) << "the third step costs money";

    Order("advance 604800");
    // No login happens here: the new week has to reach him through DailyChanged and the answers
    // after it.
    Ask<DailyChanged>();
    EXPECT_EQ(endOfWeeks(), before.AddDays(7));
    Ask<BuyProduct>({.product_id = 1001});
    EXPECT_TRUE(hasGift());
}

TEST_F(OffersTest, AnOfferIsCalledUpOnceADay) {
    EXPECT_EQ(Called("no_key"), std::vector<int64_t>{1130});
    EXPECT_EQ(Called("no_gem"), (std::vector<int64_t>{1130, 1131}));
    EXPECT_EQ(Ask<CanBuyTimeLimitPackage>({.type = "rune1"})->GetResult(), eStatus::InvalidType);
    Order("advance 7201");
    // 7201 seconds are two hours and one more: the offer is over by then, and the same day brings
    // no second one.
    EXPECT_EQ(Called("no_key"), std::vector<int64_t>{});
    Order("advance 86400");
    EXPECT_EQ(Called("no_key"), std::vector<int64_t>{1130});
}

TEST_F(OffersTest, NobodyIsOfferedRunesWhoCanHaveNone) {
    const auto isOffered = [](int64_t product) { return MyPlayerData().weeklyPackage->Contains(product); };
    EXPECT_TRUE(isOffered(1140));
    // Stage 30 is too early for 1141, and 40 is enough.
    EXPECT_FALSE(isOffered(1141));
    Order("stage 40");
    LogInAgain();
    EXPECT_TRUE(isOffered(1141));
}

}  // namespace
