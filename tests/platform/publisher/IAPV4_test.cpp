/*
 * Checks the store calls from the text sent to the receipt kept. StoreService compares calls and
 * answers as JSON, and StoreReceipt reads a single receipt. LocalStore buys in the local store:
 * Buy() starts a purchase, clicks a button on the store's sheet and returns the receipt's secret
 * or an error code. A purchase stays open until it is finished, even over a restart, so the order
 * of buying, restarting, finishing and restoring matters there.
 */
#include "client/platform/publisher/sdk/IAPV4.h"

#include "client/DOduradira/JTableManager.h"
#include "client/data/tables/goods/SubTable_Product.h"
#include "client/platform/publisher/sdk/SdkRecords.h"
#include "engine/drive/Drive.h"
#include "tests/RichPlayer.h"
#include "tests/platform/publisher/SdkTest.h"
#include "tests/support/Tables.h"

namespace {

using namespace testing;
using StoreService = SdkTest;

TEST_F(StoreService, CallsAndAnswers) {
    // Each field is filled, so that the heard text can be compared with the very text that was
    // sent.
    const std::string product =
        R"({"productType":"inapp","marketPid":"a","currency":"EUR","price":1.99,"displayPrice":"1,99 €","title":"T",)"
        R"("productDescription":"D","originalJson":"J","originalMarketJson":"M","displayOriginalPrice":"2,50 €",)"
        R"("originalPrice":2.5,"iconURL":"I","coinsReward":3})";
    // The JSON overwrites only what it names: marketPid turns from "a" into "c", while the old one
    // stays "b".
    const auto subscription = IAPV4::IAPV4PurchaseParam{"a", "b"}.setFromJson(R"({"marketPid":"c","offerToken":"t"})");
    // The name "onestore" is heard as 2 and not as 4, so market names must match in case. A
    // missing balance is heard as 0, but a missing categoryId as -1. The dates above 5000000000
    // need more than 32 bits. Finishing several products gives one result for each, in their
    // order.
    Check({
        {[&] { IAPV4::marketConnect(Listener()); }, "IAPV4.marketConnect",
         R"({"iapV4TypeList":["NOWGG","ONESTORE","onestore"]})", "ok [17,4,2]"},
        {[&] { IAPV4::showMarketSelection(Listener()); }, "IAPV4.showMarketSelection", "{}", "ok []"},
        {[&] { IAPV4::getProductInfo(Listener()); }, "IAPV4.getProductInfo",
         R"({"iapV4ProductList":[)" + product + "]}", "ok [" + product + "] 0"},
        {[&] { IAPV4::getMarketProductInfo({"b", "a"}, Listener()); },
         R"(IAPV4.getMarketProductInfo {"marketPidList":["b","a"]})", R"({"balance":7})", "ok [] 7"},
        {[&] { IAPV4::getSubscriptionProductInfo(Listener()); }, "IAPV4.getSubscriptionProductInfo", "{}", "ok [] 0"},
        {[&] { IAPV4::purchase("a", "p", Listener()); }, R"(IAPV4.purchase {"marketPid":"a","iapPayload":"p"})", "{}",
         "ok null"},
        {[&] { IAPV4::purchase("a", "p", 3, Listener()); },
         R"(IAPV4.purchase {"marketPid":"a","iapPayload":"p","quantity":3})", "{}", "ok null"},
        {[&] { IAPV4::purchaseSubscription(subscription, Listener()); },
         R"(IAPV4.purchaseSubscription {"param":"{\"marketPid\":\"c\",\"oldMarketPid\":\"b\",\"iapPayload\":\"\",)"
         R"(\"offerToken\":\"t\"}"})",
         "{}", "ok null"},
        {[&] { IAPV4::purchaseSubscriptionUpdate("a", "b", "p", Listener()); },
         R"(IAPV4.purchaseSubscriptionUpdate {"marketPid":"a","oldMarketPid":"b","iapPayload":"p"})", "{}", "ok null"},
        {[&] { IAPV4::checkPromotePurchase(Listener()); }, "IAPV4.checkPromotePurchase", R"({"marketPid":"a"})",
         R"(ok "a")"},
        {[&] { IAPV4::restore(Listener()); }, "IAPV4.restore", R"({"iapV4ReceiptList":[{"quantity":1}]})", "ok []"},
        {[&] { IAPV4::restoreSubscription(Listener()); }, "IAPV4.restoreSubscription", "{}", "ok []"},
        {[&] { IAPV4::transactionFinish("a", Listener()); }, R"(IAPV4.transactionFinish {"marketPid":"a"})",
         R"({"marketPid":"a"})", R"(ok "a")"},
        {[&] { IAPV4::transactionMultiFinish({"a", "b"}, Listener()); },
         R"(IAPV4.transactionMultiFinish {"marketPidList":["a","b"]})",
         R"({"resultList":[{"code":0},{"errorCode":-5,"code":-6100002}],"marketPidList":["a","b"]})",
         R"([ok,-5/-6100002] ["a","b"])"},
        {[&] { IAPV4::getBalanceInfo(Listener()); }, "IAPV4.getBalanceInfo", R"({"balance":7})", "ok 7"},
        {[&] { IAPV4::showCharge(Listener()); }, "IAPV4.showCharge", R"({"balance":8})", "ok 8"},
        {[&] { IAPV4::getConsumeInfoAgreement(Listener()); }, "IAPV4.getConsumeInfoAgreement",
         R"({"info":{"didAgree":true,"firstAnsweredDate":5000000000,"lastAnsweredDate":6000000000}})",
         R"(ok {"didAgree":true,"firstAnsweredDate":5000000000,"lastAnsweredDate":6000000000})"},
        {[&] { IAPV4::getConsumeInfoAgreement(Listener()); }, "IAPV4.getConsumeInfoAgreement", "{}", "ok null"},
        {[&] { IAPV4::showConsumeInfoAgreement(Listener()); }, "IAPV4.showConsumeInfoAgreement", R"({"didAgree":true})",
         "ok true"},
        {[&] { IAPV4::showInAppMessages(2, Listener()); }, R"(IAPV4.showInAppMessages {"categoryId":2})", "{}", "-1"},
    });
}

TEST_F(StoreService, GettersHaveDefaults) {
    EXPECT_EQ(IAPV4::getSelectedMarket(), IAPV4::IAPV4Type::NOT_SELECTED);
    EXPECT_EQ(IAPV4::getAccountUuid(), "");
    // These getters return their value directly, so the answers must be set before the call. No
    // answer means NOT_SELECTED, whereas an unknown name such as BAZAAR becomes GOOGLE_PLAYSTORE.
    sdk.returns = {{"IAPV4.getSelectedMarket", R"({"iapv4Type":"BAZAAR"})"},
                   {"IAPV4.getAccountUuid", R"({"accountUuid":"u"})"}};
    EXPECT_EQ(IAPV4::getSelectedMarket(), IAPV4::IAPV4Type::GOOGLE_PLAYSTORE);
    EXPECT_EQ(IAPV4::getAccountUuid(), "u");
}

TEST(StoreReceipt, KeepsAllThatCameAndPrintsNoSecret) {
    const JsonTree json = JsonTree::Parse(R"({"type":"ONESTORE","product":{"marketPid":"a","price":1.99},"quantity":1,)"
                                          R"("orlixiapReceipt":"secret1","bypassInfo":"secret2","more":1})");
    const auto receipt = FromSdk<IAPV4::IAPV4Receipt>(json);
    EXPECT_EQ(std::tie(receipt.type, receipt.product.price, receipt.quantity, receipt.bypassInfo),
              std::tuple(IAPV4::IAPV4Type::ONESTORE, 1.99, 1, "secret2"));
    // The whole JSON is kept, including the key "more", which has no field of its own.
    EXPECT_EQ(receipt.originalJsonObj, json);
    // The secret can be read from bypassInfo, as checked above, but must not appear in the printed
    // text.
    EXPECT_THAT(DebugText(receipt), AllOf(HasSubstr("marketPid = a"), Not(HasSubstr("secret"))));

    // The number 4 does not select ONESTORE, although that market is heard as 4 elsewhere: a type
    // is accepted only by its name.
    for (const char* unknown : {"{}", R"({"type":"BAZAAR"})", R"({"type":4})"})
        EXPECT_EQ(FromSdk<IAPV4::IAPV4Receipt>(JsonTree::Parse(unknown)).type, IAPV4::IAPV4Type::GOOGLE_PLAYSTORE);
}

class LocalStore : public LocalSdkTest, public Tracked {
protected:
    /// Its receipt's secret, or how it has failed.
    std::string Buy(std::string_view marketPid, std::string_view answer = "buy") {
        std::string outcome;
        // It writes to a local variable by reference, so the answer has to arrive before Buy()
        // returns.
        const auto hear = [&](const ResultAPI& result, const auto& receipt) {
            outcome = receipt ? receipt->bypassInfo : std::to_string(int32_t(result.code));
        };
        IAPV4::purchase(marketPid, "", {this, hear});
        // Some purchases fail without showing a sheet, and the first Heard() collects that answer.
        // Only if nothing has come is a button clicked, after 0.6 has passed; the answer is the
        // name of that button.
        if (Heard(); outcome.empty())
            DriveScript(*world, fmt::format("advance 0.6\nclick StoreSheet/paper/{}", answer));
        Heard();
        return outcome;
    }
};

TEST_F(LocalStore, OffersAllThatTheGameSellsForMoney) {
    UseRealTables();
    OrderedMap<std::string, std::string> prices;
    const auto hear = [&](const ResultAPI&, const auto& offers, int32_t) {
        for (const auto& offer : offers) prices[offer.marketPid] = offer.displayPrice;
    };
    IAPV4::getProductInfo({this, hear});
    Heard();

    // Comparing in both directions finds a row sold for money that is not offered as well as one
    // offered that should not be.
    for (const SubTableItem_Product& row : Tables().Get<SubTable_Product>())
        EXPECT_EQ(prices.Contains(row.marketpId), row.priceType == "iap") << row.id;
    EXPECT_EQ(prices.ValueOr("embernest.gem.1010") + prices.ValueOr("embernest.gem.1013"), "$0.99$19.99");
}

TEST_F(LocalStore, HoldsAPurchaseAcrossRestartsUntilItIsFinished) {
    // Prices are in hundredths, so 105 is shown as $1.05 below. The product "c" is missing on
    // purpose.
    const auto table = LoadTables({{"Product", Tsv("product_id market_pid price; 1 a 105; 2 b 99")}});
    JTableManager::SetRootTable(table);
    const std::string first = Buy("a"), other = Buy("b");
    EXPECT_EQ(Buy("c"), "-6100306");

    Restart();
    JTableManager::SetRootTable(table);
    // The first purchase of "a" is still open after the restart, so a second one is refused.
    EXPECT_EQ(Buy("a"), "-6100006");
    IAPV4::transactionMultiFinish({"b", "c"}, Listener());
    EXPECT_EQ(Heard(), R"([ok,-1/-6100704] ["b","c"])");
    // Only "a" is left to restore, since "b" has just been finished.
    IAPV4::restore(Listener());
    EXPECT_THAT(Heard(), AllOf(HasSubstr(first), HasSubstr("$1.05"), Not(HasSubstr(other))));

    IAPV4::transactionFinish("a", {});
    IAPV4::restore(Listener());
    EXPECT_EQ(Heard(), "ok []");
    // Once finished, "a" can be bought again and gets a new secret, so two purchases of one
    // product can be told apart.
    EXPECT_THAT(Buy("a"), AllOf(StartsWith("a:"), Ne(first)));
}

}  // namespace
