/*
 * Stops the game at a chosen stage of a store purchase and checks that a paid purchase still
 * brings its goods exactly once. A test starts cold, drives the purchase to its stage by holding
 * back the next answer of the local store or of the server, then kills or resets the game. A
 * common ending checks what the store restored, logs in, and compares goods, purchase count and
 * open purchases. The goods are read from the account that the server keeps, so they can be
 * checked even while the client knows nothing of them.
 */
#include "client/data/player/goods/SubPlayerData_Shop.h"
#include "client/data/tables/goods/SubTable_Item.h"
#include "client/net/JsonInText.h"
#include "client/net/commands/MailCommands.h"
#include "client/platform/publisher/JOrlixIAP.h"
#include "client/platform/publisher/local/LocalSdk.h"
#include "tests/OnlineTest.h"
#include "tests/support/ScriptedHttp.h"

namespace {

/// Where the purchase is when the client is killed.
enum class KilledWhile {
    ThePlayerHesitates,
    TheReceiptIsOnItsWay,
    TheReportIsOnItsWay,
    TheServersAnswerIsOnItsWay,
    TheFinishIsOnItsWay,
    TheStoresLastWordIsOnItsWay,
    TheNextLoginReportsIt
};
NAMES(KilledWhile, ThePlayerHesitates, TheReceiptIsOnItsWay, TheReportIsOnItsWay, TheServersAnswerIsOnItsWay,
      TheFinishIsOnItsWay, TheStoresLastWordIsOnItsWay, TheNextLoginReportsIt);

// The expectations come in the order of checking: just before the interruption, after the new
// start but before the login, and after the login. The last is true unless a row says otherwise,
// which only the unpaid purchase does.
struct Interruption {
    KilledWhile moment;
    bool hasGoodsByThen;
    bool isRestored;
    bool hasGoodsInTheEnd = true;
};

/// One of each kind that the store sells, with one of the goods that it brings.
struct Ware {
    const char* kind;
    int64_t product;
    const char* marketId;
    ItemInfo goods;
};
constexpr int32_t kGems = 10003, kFireEssence = 10016;

class InterruptedPurchase : public OnlineTest, public testing::WithParamInterface<std::tuple<Interruption, Ware>> {
protected:
    // Long enough that a held answer cannot arrive before the kill. The reset test steps the world
    // by the same span, so there the answers do arrive.
    static constexpr double kTooLate = 600;  // seconds

    // Returns with the purchase at the given stage and the next answer still outstanding. Each
    // fault or delay has to be set before Buy, because Buy already sets off the steps that it
    // should catch.
    void BuyUpTo(KilledWhile moment) {
        switch (moment) {
            case KilledWhile::ThePlayerHesitates: return Ask();
            case KilledWhile::TheReceiptIsOnItsWay:
                LocalSdk::Inject("IAPV4.purchase", {.delay = kTooLate});
                return Buy();
            case KilledWhile::TheReportIsOnItsWay: {
                // Takes the report and never answers it, so the server does not learn of the
                // purchase and the account has no goods at this stage. It lives only until this
                // case returns.
                ScriptedHttp nowhere;
                nowhere.LeaveOpen("shop/iap");
                Buy();
                return StepUntil([&] { return !nowhere.requests.empty(); });
            }
            case KilledWhile::TheServersAnswerIsOnItsWay:
                Order("delay shop/iap 600");
                Buy();
                // The client has no answer to look at yet, so the wait watches the server's
                // account, where the goods appear first.
                return StepUntil([&] { return HasGoods(); });
            case KilledWhile::TheFinishIsOnItsWay:
                LocalSdk::Inject("IAPV4.transactionFinish",
                                 {.errorCode = ResultAPI::ErrorCode::NETWORK, .delay = kTooLate});
                Buy();
                // The count rises in the client's own data, which shows that the server's answer
                // has been taken in and only the finish is outstanding. That finish is set to
                // fail, so the store still has the purchase to restore.
                return StepUntil([&] { return TimesBought() == 1; });
            case KilledWhile::TheStoresLastWordIsOnItsWay:
                LocalSdk::Inject("IAPV4.transactionFinish", {.delay = kTooLate});
                Buy();
                // The store closes its entry before its answer gets out. The next start therefore
                // finds nothing to restore, although the client never heard of the finish.
                return StepUntil([] { return !IsOpenInStore(); });
            case KilledWhile::TheNextLoginReportsIt:
                // Needs two launches: the first is killed before the receipt arrives, the second
                // reports the restored purchase during login. The server's delay must be ordered
                // before PressStart, or the report could be answered at once.
                BuyUpTo(KilledWhile::TheReceiptIsOnItsWay);
                KillAndRelaunch();
                Order("delay shop/iap 600");
                PressStart();
                return StepUntil([&] { return !JPlayerDataManager::IsNull() && HasGoods(); });
        }
    }

    // The pending purchase has to be looked at before PressStart, because the login reports it and
    // leaves nothing pending.
    void EndsWithItsGoods(const Interruption& expected) {
        EXPECT_EQ(JOrlixIAP::Instance()->IsPurchasedPendingProduct(std::to_string(Sold().product)),
                  expected.isRestored);
        PressStart();
        Do("wait scene GameMain");

        EXPECT_EQ(HasGoods(), expected.hasGoodsInTheEnd);
        // The expected bool is compared as a number, so true demands a count of exactly 1 and a
        // purchase counted twice fails.
        EXPECT_EQ(TimesBought(), expected.hasGoodsInTheEnd);
        EXPECT_FALSE(IsOpenInStore() || JOrlixIAP::Instance()->IsExistPendingProduct());
    }

    void Ask() {
        const Ref<JOrlixIAP> store = JOrlixIAP::Instance();
        // Success and failure share one listener, as the tests only ask whether the purchase has
        // ended in some way.
        const auto end = [this](auto) { hasEnded = true; };
        store->Initiate_PurchaseProduct(std::to_string(Sold().product), Sold().marketId, {store, end}, {store, end});
        Step(2);
    }
    void Buy() {
        Ask();
        AgreeToPay();
    }

    static const Ware& Sold() { return std::get<Ware>(GetParam()); }
    static int32_t TimesBought() { return MyPlayerData().Get<SubPlayerData_Shop>().GetItem(Sold().product)->buyCount; }
    /// Once: in his purse or in his mailbox.
    bool HasGoods() const {
        const Account account = Kept();
        // Goods may lie in the purse or wait as a mail attachment, so both are added up.
        int64_t has =
            account.Count(account.Tables().Get<SubTable_Item>().Get_Item(Sold().goods.itemId)->assetId).ToInt64();
        for (const MailInfo& mail : account.mails) {
            for (const ItemInfo& item : ReadJsonInText<std::vector<ItemInfo>>(mail.items)) {
                if (item.itemId == Sold().goods.itemId) has += item.cnt;
            }
        }
        // Catches a double delivery wherever it lands: 100 gems in the purse and 100 more in a
        // mail make 200, which is neither 0 nor the 100 sold. It also relies on the account
        // starting with none of these goods.
        EXPECT_TRUE(has == 0 || has == Sold().goods.cnt) << has;
        return has > 0;
    }
    static bool IsOpenInStore() { return !LocalSdk::Kept("IAPV4", "unfinished").Members().empty(); }

    bool hasEnded = false;
};

TEST_P(InterruptedPurchase, BringsItsGoodsOnceIfItWasPaid) {
    const Interruption& expected = std::get<Interruption>(GetParam());
    ColdStart();
    BuyUpTo(expected.moment);
    // An ended purchase would mean that the intended stage was missed.
    EXPECT_FALSE(hasEnded);
    EXPECT_EQ(HasGoods(), expected.hasGoodsByThen);

    KillAndRelaunch();
    EndsWithItsGoods(expected);
}

/// The store outlasts a reset, and its late answers find their listeners gone.
struct PurchaseBeforeAReset : InterruptedPurchase {};

TEST_P(PurchaseBeforeAReset, BringsItsGoodsOnceIfItWasPaid) {
    const Interruption& expected = std::get<Interruption>(GetParam());
    ColdStart();
    BuyUpTo(expected.moment);
    Reset();
    Do("wait tapToStart");
    // Lets the answers held back for 600 seconds fall due at the title, so the ending examines a
    // game that they have already reached.
    world.Step(kTooLate);
    EndsWithItsGoods(expected);
}

// After the stage come goods by then, restored, and goods in the end. With the server's answer on
// its way the row reads true, true: the goods are already handed out, yet the store restores the
// purchase, and the second report must not add another 100 gems.
const Interruption kInterruptions[] = {
    {KilledWhile::ThePlayerHesitates, false, false, false}, {KilledWhile::TheReceiptIsOnItsWay, false, true},
    {KilledWhile::TheReportIsOnItsWay, false, true},        {KilledWhile::TheServersAnswerIsOnItsWay, true, true},
    {KilledWhile::TheFinishIsOnItsWay, true, true},         {KilledWhile::TheStoresLastWordIsOnItsWay, true, false},
    {KilledWhile::TheNextLoginReportsIt, true, true},
};
const Ware kGemPouch = {"GemPouch", 1010, "embernest.gem.1010", {kGems, 100}};
const Ware kOffers[] = {
    {"WeeklyOffer", 1140, "embernest.timelimitpackage.1140", {kGems, 500}},
    {"JumpingOffer", 1132, "embernest.surprise.1132", {kFireEssence, 100}},
    {"StepOfTheTrail", 1303, "embernest.relaya.1303", {kGems, 250}},
};

// The ware and the stage together keep the titles unique within a suite, which the test library
// demands.
std::string TitleOf(const testing::TestParamInfo<std::tuple<Interruption, Ware>>& each) {
    return fmt::format("{}_{}", std::get<Ware>(each.param).kind, NameOf(std::get<Interruption>(each.param).moment));
}

INSTANTIATE_TEST_SUITE_P(, InterruptedPurchase,
                         testing::Combine(testing::ValuesIn(kInterruptions), testing::Values(kGemPouch)), TitleOf);
// Seven stages with three offers make 21 tests; the reset is tried with the gem pouch alone.
INSTANTIATE_TEST_SUITE_P(Offers, InterruptedPurchase,
                         testing::Combine(testing::ValuesIn(kInterruptions), testing::ValuesIn(kOffers)), TitleOf);
INSTANTIATE_TEST_SUITE_P(, PurchaseBeforeAReset,
                         testing::Combine(testing::ValuesIn(kInterruptions), testing::Values(kGemPouch)), TitleOf);

}  // namespace
