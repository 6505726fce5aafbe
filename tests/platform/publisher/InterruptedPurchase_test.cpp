#include "client/data/player/goods/SubPlayerData_Shop.h"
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

struct Interruption {
    KilledWhile moment;
    size_t mailsByThen;
    bool isRestored;
    size_t mailsInTheEnd = 1;
};

class InterruptedPurchase : public OnlineTest, public testing::WithParamInterface<Interruption> {
protected:
    static constexpr int64_t kProduct = 1010;
    static constexpr double kTooLate = 600;  // seconds

    void BuyUpTo(KilledWhile moment) {
        switch (moment) {
            case KilledWhile::ThePlayerHesitates:
                LocalSdk::Inject("IAPV4.purchase", {.isCancelled = true, .delay = kTooLate});
                return Buy();
            case KilledWhile::TheReceiptIsOnItsWay:
                LocalSdk::Inject("IAPV4.purchase", {.delay = kTooLate});
                return Buy();
            case KilledWhile::TheReportIsOnItsWay: {
                ScriptedHttp nowhere;
                nowhere.LeaveOpen("shop/iap");
                Buy();
                return StepUntil([&] { return !nowhere.requests.empty(); });
            }
            case KilledWhile::TheServersAnswerIsOnItsWay:
                Order("delay shop/iap 600");
                Buy();
                return StepUntil([&] { return !Kept().mails.empty(); });
            case KilledWhile::TheFinishIsOnItsWay:
                LocalSdk::Inject("IAPV4.transactionFinish",
                                 {.errorCode = ResultAPI::ErrorCode::NETWORK, .delay = kTooLate});
                Buy();
                return StepUntil([] { return TimesBought() == 1; });
            case KilledWhile::TheStoresLastWordIsOnItsWay:
                LocalSdk::Inject("IAPV4.transactionFinish", {.delay = kTooLate});
                Buy();
                return StepUntil([] { return !IsOpenInStore(); });
            case KilledWhile::TheNextLoginReportsIt:
                BuyUpTo(KilledWhile::TheReceiptIsOnItsWay);
                KillAndRelaunch();
                Order("delay shop/iap 600");
                PressStart();
                return StepUntil([&] { return !JPlayerDataManager::IsNull() && !Kept().mails.empty(); });
        }
    }

    void EndsWithItsGoods(const Interruption& expected) {
        EXPECT_EQ(JOrlixIAP::Instance()->IsPurchasedPendingProduct("1010"), expected.isRestored);
        PressStart();
        Do("wait scene GameMain");

        EXPECT_EQ(Ask<PacketEnum::MailInfo>()->mailList.size(), expected.mailsInTheEnd);
        EXPECT_EQ(size_t(TimesBought()), expected.mailsInTheEnd);
        EXPECT_FALSE(IsOpenInStore() || JOrlixIAP::Instance()->IsExistPendingProduct());
    }

    void Buy() {
        const Ref<JOrlixIAP> store = JOrlixIAP::Instance();
        const auto end = [this](auto) { hasEnded = true; };
        store->Initiate_PurchaseProduct(std::to_string(kProduct), "embernest.gem.1010", {store, end}, {store, end});
        Step(2);
    }

    static int32_t TimesBought() { return MyPlayerData().Get<SubPlayerData_Shop>().GetItem(kProduct)->buyCount; }
    static bool IsOpenInStore() { return !LocalSdk::Kept("IAPV4", "unfinished").Members().empty(); }

    bool hasEnded = false;
};

TEST_P(InterruptedPurchase, BringsItsGoodsOnceIfItWasPaid) {
    const Interruption& expected = GetParam();
    ColdStart();
    BuyUpTo(expected.moment);
    EXPECT_FALSE(hasEnded);
    EXPECT_EQ(Kept().mails.size(), expected.mailsByThen);

    KillAndRelaunch();
    EndsWithItsGoods(expected);
}

/// The store outlasts a reset, and its late answers find their listeners gone.
TEST_P(InterruptedPurchase, BringsThemOnceAfterAResetToo) {
    ColdStart();
    BuyUpTo(GetParam().moment);
    Reset();
    Do("wait tapToStart");
    world.Step(kTooLate);
    EndsWithItsGoods(GetParam());
}

INSTANTIATE_TEST_SUITE_P(, InterruptedPurchase,
                         testing::ValuesIn<std::vector<Interruption>>({
                             {KilledWhile::ThePlayerHesitates, 0, false, 0},
                             {KilledWhile::TheReceiptIsOnItsWay, 0, true},
                             {KilledWhile::TheReportIsOnItsWay, 0, true},
                             {KilledWhile::TheServersAnswerIsOnItsWay, 1, true},
                             {KilledWhile::TheFinishIsOnItsWay, 1, true},
                             {KilledWhile::TheStoresLastWordIsOnItsWay, 1, false},
                             {KilledWhile::TheNextLoginReportsIt, 1, true},
                         }),
                         [](const auto& each) { return std::string(NameOf(each.param.moment)); });

}  // namespace
