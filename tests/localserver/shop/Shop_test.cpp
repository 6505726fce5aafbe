/*
 * Buys from the local server by receipt, for gems and for event coins, and checks the status of
 * each purchase against what the player then holds. Order and Gets prepare the server's side,
 * while Buy, PayForGems and Ask go the way of a client's command. Paid goods arrive by mail and
 * must be fetched with MailReceive before they count. Limits and event stalls depend on the
 * server's clock, so those tests set it before they buy.
 */
#include <fmt/core.h>

#include "client/DOduradira/SharedWithServer/Define/AssetId.h"
#include "client/data/player/goods/SubPlayerData_Shop.h"
#include "client/data/tables/goods/AssetSubTableItem.h"
#include "client/net/commands/LoginCommands.h"
#include "client/net/commands/ShopCommands.h"
#include "client/net/commands/StatusCommands.h"
#include "tests/localserver/SeasonsTest.h"
#include "tests/localserver/ServerCommands.h"

namespace {

using namespace AssetId;
using testing::HasSubstr;
using testing::IsEmpty;
using testing::SizeIs;

constexpr int64_t kDailySpins = 1001, kHourOfGold = 1021, kRareTicket = 1030, kLegendaryTicket = 1032;
constexpr int64_t kLairKey = 9090200007;

// Reads the client's copy of the count. The product must be in the shop data, since the result of
// GetItem is dereferenced at once.
int32_t Bought(int64_t productId) { return MyPlayerData().Get<SubPlayerData_Shop>().GetItem(productId)->buyCount; }

TEST_F(ServerCommands, AReceiptIsHonouredOnceAlsoAfterARestartAndForAnotherPlayer) {
    EXPECT_EQ(PayForGems("first receipt"), eStatus::Success);
    // These are still the 100 free gems of a new player; the paid ones wait in the mail.
    EXPECT_EQ(Has(Asset_Gem), 100);
    EXPECT_TRUE(Progress().IsRedDot("Mail"));

    RestartServer();
    EXPECT_EQ(PayForGems("first receipt"), eStatus::Unauthorized);
    LogInAgain();
    // A repeated receipt is answered with success, yet it counts once: three successful payments
    // with two different receipts leave a count of 2 and two mails.
    EXPECT_EQ(PayForGems("first receipt"), eStatus::Success);
    EXPECT_EQ(PayForGems("second receipt"), eStatus::Success);
    EXPECT_EQ(Bought(1010), 2);

    const auto post = Ask<PacketEnum::MailInfo>();
    ASSERT_THAT(post->mailList, SizeIs(2));
    EXPECT_THAT(Ask<MailReceive>({.umid = post->mailList[0].umid})->mailList, SizeIs(1));
    // The umid comes from the list fetched earlier, so this asks for the same mail again. Only one
    // mail's 100 gems may have arrived.
    EXPECT_EQ(Ask<MailReceive>({.umid = post->mailList[0].umid})->GetResult(), eStatus::NotExist);
    EXPECT_EQ(Has(Asset_GemCash), 100);

    const std::string file = Files::Read(settings.stateFile).value();
    EXPECT_THAT(file, testing::Not(testing::AnyOf(HasSubstr("first receipt"), HasSubstr(MyPlayerData().sessionKey))));
    Ask<Login>(LoginOf(1002));
    PayForGems("first receipt");
    EXPECT_THAT(Kept().mails, IsEmpty());
}

TEST_F(ServerCommands, ARefusedPurchaseChangesNothing) {
    Ask<PacketEnum::MailInfo>();  // from here on he is there
    const std::string before = ToJson(Kept());
    EXPECT_EQ(PayForGems(""), eStatus::InvalidReceipt);
    // The market's product ends in 1010 while the request names 1014, and such a mismatch must be
    // refused.
    EXPECT_EQ(Ask<Iap>({.product_id = 1014, .market_pid = "embernest.gem.1010", .bypass = "cheap"})->GetResult(),
              eStatus::InvalidProduct);
    EXPECT_EQ(Ask<BuyProduct>({.product_id = kSpinsFor60Gems, .count = 2})->message, Asset_Gem);
    const std::tuple<int64_t, int32_t, eStatus> cases[] = {{1010, 1, eStatus::InvalidProduct},  // it costs money
                                                           {7, 1, eStatus::InvalidProduct},
                                                           {kSpinsFor60Gems, 2, eStatus::NotEnoughAsset},
                                                           {kDailySpins, 2, eStatus::BuyLimit},
                                                           {kSpinsFor60Gems, -1, eStatus::BadRequest},
                                                           {kDailySpins, INT32_MAX, eStatus::BadRequest}};
    for (const auto& [product, count, status] : cases) EXPECT_EQ(Buy(product, count), status) << product;
    EXPECT_EQ(ToJson(Kept()), before);
}

TEST_F(ServerCommands, APurchaseTellsWhatCameInPlaceOfGoodsWithoutRoom) {
    Order("open RACE");
    Gets("10028 200");
    Gets("10010 98");
    // One more 10010 still fits beside the 98 held; 10 free gems come for the one that does not.
    EXPECT_EQ(Ask<BuyProduct>({.product_id = 1091, .count = 2})->rewardItems,
              (std::vector<ItemInfo>{{AssetItemId::GemFree, 10}, {10010, 1}}));
}

TEST_F(ServerCommands, FreeGemsAreSpentFirstAndGoldIsSoldByIncome) {
    Gets("10003 500");
    EXPECT_EQ(Buy(kSpinsFor60Gems, 2), eStatus::Success);
    // Two purchases cost 120 gems: the 100 free ones go first, then 20 of the 500 paid ones, which
    // leaves 0 and 480.
    EXPECT_EQ(std::tuple(Has(Asset_GemFree), Has(Asset_GemCash), Has(Asset_SlotTicket)), std::tuple(0, 480, 110));
    Buy(kHourOfGold);
    EXPECT_EQ(Has(Asset_Gold), 2000 + 36'000);

    EXPECT_EQ(Buy(kLairKey, 2), eStatus::Success);
    EXPECT_EQ(Buy(kLairKey, 2), eStatus::BuyLimit);
    EXPECT_EQ(Ask<GetBuyCount>()->dailyBossTicket, 2);
    // 480 - 330 = 150 gems went on the gold and the first two keys. The refused pair costs
    // nothing.
    EXPECT_EQ(std::pair(Has(Asset_Gem), Has(Asset_DailyBossTicket)), std::pair(int64_t{330}, int64_t{5}));
}

TEST_F(ServerCommands, EachLimitEndsWithItsTerm) {
    Gets("10003 9000");  // on Wednesday, 15 January
    for (const int64_t product : {kDailySpins, kRareTicket, kLegendaryTicket}) Buy(product);
    // Each boundary is tried one second before and exactly at 08:00 UTC. The daily count falls to
    // 0 on the next day, the weekly one on Monday, 20 January, and the monthly one on 1 February.
    const std::pair<std::string, std::array<int32_t, 3>> days[] = {
        {"2025-01-16T07:59:59Z", {1, 1, 1}}, {"2025-01-16T08:00:00Z", {0, 1, 1}}, {"2025-01-20T07:59:59Z", {0, 1, 1}},
        {"2025-01-20T08:00:00Z", {0, 0, 1}}, {"2025-02-01T07:59:59Z", {0, 0, 1}}, {"2025-02-01T08:00:00Z", {0, 0, 0}}};
    for (const auto& [time, bought] : days) {
        Order("clock " + time);
        // Bought reads the client's data, which learns of the new term through this command.
        Ask<DailyChanged>();
        EXPECT_EQ((std::array{Bought(kDailySpins), Bought(kRareTicket), Bought(kLegendaryTicket)}), bought) << time;
    }
    EXPECT_EQ(Buy(kDailySpins), eStatus::Success);
    EXPECT_EQ(Buy(kDailySpins), eStatus::BuyLimit);
}

TEST_F(SeasonsTest, AStallSellsWhileItsEventIsOpenAndTheShopAllYear) {
    constexpr int64_t kOfFestival = 1040, kOfTree = 1060, kOfFair = 1090, kOfLeague = 1070;
    // With 9000 of each coin in hand, a refusal can come from a closed stall and not from an empty
    // purse.
    for (const char* coin : {AssetId::Asset_LunarLuckCoin, AssetId::Asset_ChristmasTreeCoin,
                             AssetId::Asset_ChristmasEventCoin, AssetId::Asset_PvpCoin})
        Order(fmt::format("give {} 9000", Tables().Get_AssetSubTableItem(coin)->itemId));
    const auto expect = [this](const std::string& order, const std::set<int64_t>& sold) {
        Order(order);
        for (const int64_t product : {kOfFestival, kOfTree, kOfFair, kOfLeague}) {
            EXPECT_EQ(Ask<BuyProduct>({.product_id = product})->GetResult(),
                      sold.contains(product) ? eStatus::Success : eStatus::NotOpen)
                << order << ": " << product;
        }
    };
    expect("clock 2025-02-05T12:00:00Z", {kOfFestival, kOfLeague});
    expect("clock 2025-02-12T12:00:00Z", {kOfFestival, kOfTree, kOfFair, kOfLeague});
    expect("close RACE", {kOfFestival, kOfTree, kOfLeague});
}

}  // namespace
