/*
 * Takes the steps of a trail in turn, free ones and one paid by receipt, and follows step, points
 * and gems in the kept record. A week's advance then puts the trail back to 0 and gives the weekly
 * offers a new end.
 */
#include "client/DOduradira/SharedWithServer/Define/AssetId.h"
#include "client/data/player/account/SubPlayerData_GameInfo.h"
#include "client/net/commands/ShopCommands.h"
#include "client/net/commands/StatusCommands.h"
#include "tests/localserver/OffersTest.h"

namespace {

TEST_F(OffersTest, TheTrailIsTakenStepByStepAndPaidOnce) {
    EXPECT_EQ(Take(2), eStatus::NotYet);
    EXPECT_EQ(Ask<BuyProduct>({.product_id = 1301})->GetResult(), eStatus::InvalidProduct);
    EXPECT_EQ(Take(1), eStatus::Success);
    EXPECT_EQ(Take(1), eStatus::NotYet);
    EXPECT_EQ(Take(2), eStatus::Success);
    EXPECT_EQ(Take(3), eStatus::NotExistReceipt);

    // The step is his with the receipt. To say so again changes nothing.
    const BigInt gems = Kept().Count(AssetId::Asset_GemCash);
    // The payment alone moves the trail to 3. Both calls of Take(3) after it succeed but add
    // nothing, so the 250 gems come once.
    EXPECT_EQ(Pay(1303, "first"), eStatus::Success);
    EXPECT_EQ(Trail().step, 3);
    EXPECT_EQ(Take(3), eStatus::Success);
    EXPECT_EQ(Take(3), eStatus::Success);
    EXPECT_EQ(std::pair(Trail().step, Trail().point), std::pair(3, 50));
    EXPECT_EQ(Kept().Count(AssetId::Asset_GemCash), gems + 250);

    // He has paid for a step that is not his next: the goods come, and the trail waits.
    EXPECT_EQ(Pay(1306, "second"), eStatus::Success);
    EXPECT_EQ(Trail().step, 3);
    // 850 is the 250 gems of the third step and 600 more from product 1306.
    EXPECT_EQ(Kept().Count(AssetId::Asset_GemCash), gems + 850);
    Order("advance 604800");
    EXPECT_EQ(Trail().step, 0);
}

TEST_F(OffersTest, ANewWeekBringsItsOffersAndGiftsWhileHePlays) {
    const auto endOfWeeks = [] { return MyPlayerData().weeklyPackage->At(1140).End(); };
    const DateTime before = endOfWeeks();
    const auto hasGift = [] { return MyPlayerData().Get<SubPlayerData_GameInfo>().IsRedDot("RelayShop"); };
    Take(1);
    EXPECT_TRUE(hasGift());
    Take(2);
    EXPECT_FALSE(hasGift()) << "the third step costs money";

    Order("advance 604800");
    // The end is read from the client's player data, so the client must first ask about the new
    // day.
    Ask<DailyChanged>();
    EXPECT_EQ(endOfWeeks(), before.AddDays(7));
    Ask<BuyProduct>({.product_id = 1001});
    EXPECT_TRUE(hasGift());
}

}  // namespace
