/*
 * Follows JOrlixIAP from its start through a purchase to the finish. The start fetches prices and
 * then unfinished purchases; a purchase goes from the store to the server and back to the store,
 * and stays pending until the store has finished it. Several rows may share one market id, so the
 * chosen row is stored under PRODUCT_ and the market id to survive a restart. The start is tested
 * with a scripted SDK, purchases with the local store and a test server, and the last tests go
 * through the whole title.
 */
#include "client/platform/publisher/JOrlixIAP.h"

#include "client/DOduradira/Pop/JPop.h"
#include "client/data/player/goods/SubPlayerData_Shop.h"
#include "client/data/tables/goods/SubTable_ShopItem.h"
#include "client/net/PacketEnum.h"
#include "client/net/commands/ShopCommands.h"
#include "client/platform/publisher/local/LocalSdk.h"
#include "client/platform/publisher/sdk/ORLIXEnginePlugin.h"
#include "engine/device/Application.h"
#include "engine/device/Preferences.h"
#include "tests/DOduradira/Start/TitleTest.h"
#include "tests/TestServer.h"
#include "tests/platform/publisher/SdkTest.h"

namespace {

using namespace testing;
using Code = ResultAPI::Code;
using ErrorCode = ResultAPI::ErrorCode;

const ResultAPI kNoNetwork{ErrorCode::NETWORK, Code::IAPV4NetworkError};

/// Rows 11 and 12 share a product of the store, and row 10 is not sold there.
class StoreTest : public GameTest {
protected:
    StoreTest() {
        StartServices();
        // The underscore in row 10 stands for an empty market id, as the list of products shows
        // further down.
        UseTables({{"Product", Tsv("product_id market_pid price; 10 _ 5; 11 small 99; 12 small 99; 13 large 999")}});
    }

    static JOrlixIAP& Store() { return *JOrlixIAP::Instance(); }

    // Puts a space after each id, so two pending purchases read as "12 13 " and none as an empty
    // text.
    static std::string Pending() {
        std::string ids;
        for (const auto& purchase : Store().PurchasedPendingProducts()) ids += purchase.definitionId + " ";
        return ids;
    }

    SdkEar ear;
};

class StoreStart : public StoreTest {
protected:
    void Answer(std::string_view operation, std::string_view keys = "{}", const ResultAPI& result = {}) {
        sdk.Answer(operation, keys, result);
        Step();
    }

    // Collects the word of each listener that is called. Exactly one may answer: two would run
    // together, as in readyfailed, and none would leave the text empty.
    std::string State() {
        std::string state;
        const auto say = [&](const char* word) { return Callback<>(&ear, [&state, word] { state += word; }); };
        Store().Check_IsIAPInitialized(say("ready"), say("waiting"), say("failed"));
        return state;
    }

    ScriptedSdk sdk;
    Heard<bool> completed{Store().OnInitCompleteEvent};
};

TEST_F(StoreStart, ConnectsOnceInTwelveHoursUnlessSomebodyInsists) {
    // Gives the number of SDK calls that one request to connect sets off.
    const auto calls = [&](bool force, Callback<> onConnected = {}) {
        Store().OrlixMarketConnect(force, onConnected);
        return sdk.TakeCalls().size();
    };
    EXPECT_EQ(calls(false), 1u);
    // One second short of 43,200 the connection still counts as fresh; the next second makes it
    // due.
    device.clock.Advance(12 * 3600 - 1);
    EXPECT_EQ(calls(false), 0u);
    device.clock.Advance(1);
    EXPECT_EQ(calls(false), 1u);
    EXPECT_EQ(calls(true), 1u);
    // Passing a callback counts as insisting, even without force, since the caller waits for an
    // outcome.
    EXPECT_EQ(calls(false, [] {}), 1u);
}

TEST_F(StoreStart, TriesToConnectElevenTimesMoreWithGrowingPauses) {
    int32_t callbacks = 0;
    // The game's own time stands still here, so the pauses pass only if they do not depend on its
    // speed.
    Time::SetSpeed(0);
    Store().OrlixMarketConnect(true, {&ear, [&] { ++callbacks; }});
    for (int32_t retry = 0; retry < 11; ++retry) {
        ASSERT_THAT(sdk.TakeCalls(), ElementsAre("IAPV4.marketConnect"));
        Answer("IAPV4.marketConnect", "{}", kNoNetwork);
        // The pause before each new try is about 3 * retry + 1 seconds: 1, 4, 7 and so on up to
        // 31. The first step ends just short of it, the second just beyond.
        world.Step(retry * 3 + 0.9);
        EXPECT_THAT(sdk.TakeCalls(), IsEmpty());
        world.Step(0.2);
    }
    EXPECT_EQ(callbacks, 0);
    // This is the twelfth failure and the last one allowed. The callback then runs once although
    // no connection was made, and the single call found below is the eleventh repetition itself,
    // so no other followed.
    Answer("IAPV4.marketConnect", "{}", kNoNetwork);
    world.Step(100);
    EXPECT_EQ(callbacks, 1);
    EXPECT_THAT(sdk.TakeCalls(), SizeIs(1));
}

TEST_F(StoreStart, TakesPricesAndMatchesWhatIsRestoredToItsRow) {
    // Row 12 is remembered for a market id that it shares with row 11, while row 14 is not in the
    // table at all.
    JOrlixIAP::SetProductQuorvInfo("small", "12");
    JOrlixIAP::SetProductQuorvInfo("withdrawn", "14");
    // A start that has not been requested yet already counts as failed, not as waiting.
    EXPECT_EQ(State(), "failed");
    Store().OnTableInitialized();
    Answer("IAPV4.getProductInfo",
           R"({"iapV4ProductList":[{"marketPid":"x"},{"marketPid":"small","displayPrice":"1 €","currency":"EUR"}]})");
    EXPECT_EQ(State(), "waiting");
    // Of the four receipts two survive. The first goes to the remembered row 12, the last finds
    // row 13 by its market id; the one without a product and the one whose row is unknown are
    // skipped.
    Answer("IAPV4.restore", R"({"iapv4ReceiptList":[{"product":{"marketPid":"small"}},{"quantity":1},)"
                            R"({"product":{"marketPid":"withdrawn"}},{"product":{"marketPid":"large"}}]})");
    // Starting again when all is ready must not ask the SDK anew or announce completion a second
    // time.
    Store().OnTableInitialized();

    EXPECT_EQ(State(), "ready");
    EXPECT_THAT(completed.carried, ElementsAre(true));
    EXPECT_THAT(sdk.TakeCalls(), ElementsAre("IAPV4.getProductInfo", "IAPV4.restore"));
    EXPECT_EQ(Pending(), "12 13 ");
    // A price goes only to the first row with its market id, so row 11 is available for 1 € and
    // row 12 keeps its error texts.
    EXPECT_THAT(Store().Products(),
                ElementsAre(FieldsAre("10", "", false, "error", "error"), FieldsAre("11", "small", true, "1 €", "EUR"),
                            FieldsAre("12", "small", false, "error", "error"),
                            FieldsAre("13", "large", false, "error", "error")));
    // Without the remembered row the lookup falls back to the first match, row 11, which is why a
    // purchase of row 12 must keep its note.
    JOrlixIAP::RemoveProductQuorvInfo("small");
    EXPECT_EQ(Store().Get_ResotreDefinitionID("small"), "11");
}

TEST_F(StoreStart, GivesUpAfterFourFailuresInARow) {
    Store().OnTableInitialized();
    // Three failures are forgiven if the fourth try succeeds, and the restore then counts from
    // zero again. Six failures in all are survived here; only the fourth in a row for the restore
    // ends the start, after 4 + 4 calls.
    for (int32_t i = 0; i < 3; ++i) Answer("IAPV4.getProductInfo", "{}", kNoNetwork);
    Answer("IAPV4.getProductInfo");
    for (int32_t i = 0; i < 3; ++i) Answer("IAPV4.restore", "{}", kNoNetwork);
    EXPECT_EQ(State(), "waiting");
    Answer("IAPV4.restore", "{}", kNoNetwork);

    EXPECT_EQ(State(), "failed");
    EXPECT_THAT(completed.carried, ElementsAre(false));
    EXPECT_THAT(sdk.TakeCalls(), SizeIs(8));
    EXPECT_TRUE(JPop::Instance()->IsPopWindowShow());
}

TEST_F(StoreStart, RefusesAPurchaseUntilItIsReady) {
    Store().Initiate_PurchaseProduct("11", "small", ear.Any(), ear.Any());
    // The refusal comes before anything is stored or sent, so an early press leaves no row behind.
    EXPECT_EQ(ear.Take(), "8");
    EXPECT_THAT(sdk.TakeCalls(), IsEmpty());
    EXPECT_FALSE(Preferences::HasKey("PRODUCT_small"));
}

TEST_F(StoreStart, KeepsTheRowOfAPurchaseThatCameWithoutAReceipt) {
    Store().OnTableInitialized();
    Answer("IAPV4.getProductInfo");
    Answer("IAPV4.restore");
    Store().Initiate_PurchaseProduct("12", "small", ear.Any(), ear.Any());
    EXPECT_THAT(sdk.TakeCalls(), Contains(R"(IAPV4.purchase {"marketPid":"small","iapPayload":""})"));
    // The store reports success but gives no receipt. The listener hears a failure, yet the row
    // stays, because a receipt restored later would otherwise be matched to row 11.
    Answer("IAPV4.purchase");
    EXPECT_EQ(ear.Take(), "7");
    EXPECT_EQ(Preferences::GetString("PRODUCT_small"), "12");
}

TEST_F(StoreStart, AsksForARestartWhenTheShopSellsForMoneyWhatItDoesNotKnow) {
    // Replaces the shop table and checks it against the products already known. The cast is needed
    // because the game hands out its tables as const.
    const auto checkWith = [](std::string_view items) {
        TextsLoader loader({{"ShopItem", Tsv("ShopItemId Cash; " + std::string(items))}});
        constexpr std::string_view kFiles[] = {"ShopItem"};  // which no loading of the tables names
        const_cast<SubTable_ShopItem&>(Tables().Get<SubTable_ShopItem>()).LoadFiles(loader, kFiles);
        Store().Check_AddedProduct_WithTable();
    };
    Store().OnTableInitialized();
    // Row 11 costs money and is known to the store; row 20 is unknown but costs no money, so
    // neither calls for a restart.
    checkWith("11 900; 20 0");
    EXPECT_FALSE(JPop::Instance()->IsPopWindowShow());

    checkWith("21 900");
    // The braces must have been filled in, so a raw placeholder in the window fails the test.
    EXPECT_THAT(Do("advance 1\ntree"), AllOf(HasSubstr("Please close the game"), Not(HasSubstr("{0}"))));
    Do("click buttons/confirmButton\nadvance 1");
    EXPECT_TRUE(Application::IsQuitting());
}

/// With the local store.
class StorePurchase : public StoreTest {
protected:
    // The store must have ended its start before a test buys, or the purchase would be refused
    // with 8; hence the steps at the end.
    StorePurchase() {
        ORLIXEnginePlugin::InitPlugin();
        LogIn();
        Store().OnTableInitialized();
        Step(3);
    }

    /// Up to the report, if it comes to one.
    void Buy(std::string definitionId = "12", std::string productId = "small") {
        Store().Initiate_PurchaseProduct(definitionId, productId, ear.Any(), ear.Any());
        Step(2);
        // No sheet means that there is nothing to agree to, for instance when a fault has been
        // injected into the purchase.
        if (!IsShown("StoreSheet")) return;
        AgreeToPay();
        Step(2);
    }

    void ServerSays(std::string json) {
        server.Answer(json);
        Step(3);
    }

    static JsonTree OpenInStore() { return LocalSdk::Kept("IAPV4", "unfinished")["small"]; }

    TestServer server{world};
    Heard<const std::string&> confirmed{Store().OnConfirmedPendingPurchasedProduct};
    Heard<const std::string&> failed{Store().OnFailPendingPurchasedProduct};
};

TEST_F(StorePurchase, IsFinishedOnlyAfterTheServerHasAgreed) {
    HeardLog log;
    // The doubled answer and the second purchase of row 13 must not lead to a second report, which
    // the single request counted below confirms.
    LocalSdk::Inject("IAPV4.purchase", {.answersTwice = true});
    Buy();
    Buy("13", "large");
    const ReqIap report = server.Sent<PacketEnum::Iap>();
    EXPECT_EQ(std::tie(report.product_id, report.market_pid, report.store, report.restore, report.test_purchase),
              std::tuple(12, "small", "google", false, false));
    // The report carries the same bypass text that the store holds for the open purchase. The
    // fallback "none" makes the comparison fail if nothing is open.
    EXPECT_EQ(report.bypass, OpenInStore()["bypassInfo"].AsText("none"));
    device.Restart();  // the row must be on the disk by now
    // Made up of the pending "12 ", the stored row 12 and an empty ear: the purchase is recorded,
    // but nobody has been told of a success yet.
    EXPECT_EQ(Pending() + Preferences::GetString("PRODUCT_small") + ear.Take(), "12 12");

    ServerSays(R"({"pruchaseHistory":{"product_id":12,"buyCnt":3}})");
    EXPECT_EQ(ear.Take(), R"("12")");
    EXPECT_THAT(confirmed.carried, ElementsAre("12"));
    // The count is taken from the server's answer, 3, and not raised by one on the client.
    EXPECT_EQ(MyPlayerData().Get<SubPlayerData_Shop>().GetItem(12)->buyCount, 3);
    EXPECT_THAT(server.http.requests, SizeIs(1));
    EXPECT_TRUE(OpenInStore().IsNull());
    EXPECT_FALSE(Store().IsExistPendingProduct() || Preferences::HasKey("PRODUCT_small"));
    // The receipt text must not turn up in the log.
    EXPECT_THAT(log.Take(), Not(Contains(HasSubstr(report.bypass))));
}

TEST_F(StorePurchase, SaysWhyTheStoreHasRefused) {
    const std::pair<SdkFault, std::string> cases[] = {{{.isCancelled = true}, "4"},
                                                      {{ErrorCode::RESPONSE_FAIL, Code::IAPV4AppStoreError}, "14"},
                                                      {{ErrorCode::NOT_SUPPORTED, Code::IAPV4RestrictPayments}, "13"},
                                                      {{ErrorCode::NETWORK, Code::IAPV4NetworkError}, "7"}};
    for (const auto& [fault, failure] : cases) {
        LocalSdk::Inject("IAPV4.purchase", fault);
        Buy();
        EXPECT_EQ(ear.Take(), failure);
        // A refusal drops the stored row, even the network failure that also says 7. That differs
        // from a success without a receipt, which keeps it.
        EXPECT_FALSE(Preferences::HasKey("PRODUCT_small"));
    }
    EXPECT_THAT(failed.carried, ElementsAre("12", "12", "12", "12"));
    EXPECT_THAT(server.http.requests, IsEmpty());
}

TEST_F(StorePurchase, StaysOpenWhenTheServerRefuses) {
    Buy();
    ServerSays(R"({"status":404})");
    // The server's status reaches the listener as it is. Only the stored note goes; the pending
    // purchase keeps its row 12 and stays open in the store, so it can be taken up again.
    EXPECT_EQ(ear.Take(), "404");
    EXPECT_EQ(Pending(), "12 ");
    EXPECT_FALSE(OpenInStore().IsNull());
    EXPECT_FALSE(Preferences::HasKey("PRODUCT_small"));
    EXPECT_THAT(failed.carried, ElementsAre("12"));
}

TEST_F(StorePurchase, KeepsItsRowWhenTheServerIsSilentAndThePlayerTriesAgain) {
    HeardLog log;
    // An answer that cannot be read counts as no answer: the listener hears 7 and the purchase
    // stays open.
    server.http.On("shop/iap", "<html>");
    Buy();
    Advance(10);
    EXPECT_EQ(ear.Take(), "7");

    // Row 11 shares the market id with the open purchase of row 12. The new try must not overwrite
    // the note, or the goods of the wrong row would be claimed for the money already paid.
    Buy("11");
    EXPECT_EQ(ear.Take(), "7") << "the store wants the open one finished first";
    EXPECT_EQ(Pending() + Preferences::GetString("PRODUCT_small"), "12 12");
    EXPECT_FALSE(OpenInStore().IsNull());
}

TEST_F(StorePurchase, KeepsItsRowWhenItIsPaidAfterAResetAndThePlayerTriesAgain) {
    JOrlixIAP::SetProductQuorvInfo("small", "12");
    // Buys directly in the store with an empty listener, so the purchase is paid without JOrlixIAP
    // having received its receipt.
    IAPV4::purchase("small", "", {});  // whose listener has gone with the reset
    AgreeToPay();

    Buy("11");
    EXPECT_EQ(ear.Take(), "7");
    EXPECT_EQ(Store().Get_ResotreDefinitionID("small"), "12");
}

TEST_F(StorePurchase, TakesOverTheRowOfOneThatWasNeverPaid) {
    JOrlixIAP::SetProductQuorvInfo("small", "11");
    // The delay leaves a gap in which the note can be read before the cancellation removes it.
    LocalSdk::Inject("IAPV4.purchase", {.isCancelled = true, .delay = 1});
    Buy();
    // Nothing paid is open under the old row 11, so here the new purchase may replace the note
    // with 12.
    EXPECT_EQ(Store().Get_ResotreDefinitionID("small"), "12");
    Advance(2);
    EXPECT_FALSE(Preferences::HasKey("PRODUCT_small"));
}

TEST_F(StorePurchase, StaysPendingWhenTheStoreCannotFinishItAndCanBeTakenUpAgain) {
    LocalSdk::Inject("IAPV4.transactionFinish", {ErrorCode::NETWORK});
    Buy();
    // The server agrees, but the finish fails. The listener hears 7, nothing is confirmed, and the
    // purchase stays pending for another try.
    ServerSays("{}");
    EXPECT_EQ(Pending() + ear.Take(), "12 7");
    EXPECT_EQ(confirmed.times, 0);

    Store().ReInitiate_PendingPurchasedProduct("13", ear.Any(), ear.Any());
    EXPECT_EQ(ear.Take(), "10");
    // Row 13 has nothing pending, so the report is started with no purchase and must send nothing;
    // the count of requests stays at 1.
    Store().StartRoutine(Store().ReqIapCoroutine(Store().Get_PurchasedPendingProduct("13"), true));
    EXPECT_THAT(server.http.requests, SizeIs(1));

    Store().ReInitiate_PendingPurchasedProduct("12", ear.Any(), ear.Any());
    // A second report of the same purchase is started beside the first on purpose. The listener
    // must still hear of the success only once.
    Store().StartRoutine(Store().ReqIapCoroutine(Store().Get_PurchasedPendingProduct("12"), true));
    EXPECT_TRUE(server.Sent<PacketEnum::Iap>().restore);
    ServerSays("{}");
    EXPECT_EQ(Pending() + ear.Take(), R"("12")");
}

TEST_F(StorePurchase, CanBeGivenUp) {
    Buy();
    ServerSays(R"({"status":404})");
    // Giving up clears both sides, the pending list and the store's open entry, after which the
    // refused purchase cannot come back.
    Store().Force_CancelPendingProduct();
    Step(2);
    EXPECT_EQ(Pending(), "");
    EXPECT_TRUE(OpenInStore().IsNull());
}

using TitleAndStore = TitleTest;

TEST_F(TitleAndStore, TheTitleWaitsForTheStore) {
    LocalSdk::Inject("IAPV4.restore", {.delay = 20});
    Launch();
    Press("downloadButton");
    // The restore takes 20 seconds, so at 15 the title must not yet invite a tap.
    Do("advance 15\nexpect no tapToStart\nwait tapToStart");
    EXPECT_EQ(JOrlixIAP::Instance()->Get_ProductByDefinitionId("1010")->localizedPriceString, "$0.99");
}

TEST_F(TitleAndStore, TheTitleGoesOnWherePaymentsAreRestricted) {
    LocalSdk::Inject("IAPV4.restore", {ErrorCode::NOT_SUPPORTED, Code::IAPV4RestrictPayments});
    Launch();
    // Listens before the press, so that the completion cannot slip by unheard.
    Heard completed(JOrlixIAP::Instance()->OnInitCompleteEvent);
    Press("downloadButton");
    Do("wait tapToStart");
    // Restricted payments end the store's start with false, yet the title still lets the player
    // in.
    EXPECT_THAT(completed.carried, ElementsAre(false));
}

TEST_F(TitleAndStore, AStoreThatCannotBeReachedEndsInAWindowThatTriesAgain) {
    // Four faults use up all the tries of one start, so the start after the window is confirmed
    // meets a working store.
    LocalSdk::Inject("IAPV4.getProductInfo", {.errorCode = ErrorCode::NETWORK, .times = 4});
    Launch();
    Press("downloadButton");
    Do("wait buttons/confirmButton\nadvance 70\nexpect no tapToStart");
    Press("buttons/confirmButton");
    // Passing through EmptyScene shows that confirming starts the game again instead of merely
    // closing the window.
    Do("wait scene EmptyScene\nwait tapToStart");
}

}  // namespace
