// A store that sells all that the game's product table prices in money, and takes none. It has no subscriptions.

#include <fmt/core.h>

#include "client/DOduradira/JTableManager.h"
#include "client/data/tables/goods/SubTable_Product.h"
#include "client/platform/publisher/local/LocalSdk.h"
#include "client/platform/publisher/local/StoreSheet.h"
#include "client/platform/publisher/sdk/IAPV4.h"
#include "engine/formats/Guid.h"

namespace {

using ErrorCode = ResultAPI::ErrorCode;
using Code = ResultAPI::Code;
using ByMarketPid = OrderedMap<std::string, JsonTree>;

constexpr IAPV4::IAPV4Type kMarket = IAPV4::IAPV4Type::GOOGLE_PLAYSTORE;
constexpr char kUnfinished[] = "unfinished";  // the kept receipts, by product id

/// The table's prices are cents.
IAPV4::IAPV4Product OfferFor(const SubTableItem_Product& row) {
    const std::string displayPrice = fmt::format("${}.{:02}", row.price / 100, row.price % 100);
    return {.productType = "inapp",
            .marketPid = std::string(row.marketpId),
            .currency = "USD",
            .price = row.price / 100.0,
            .displayPrice = displayPrice,
            .title = std::string(row.manage_name),
            .displayOriginalPrice = displayPrice,
            .originalPrice = row.price / 100.0};
}

/// None while the game has no tables.
ByMarketPid Offers() {
    ByMarketPid offers;
    const auto* products = FindTable<SubTable_Product>();
    if (!products) return offers;
    for (const SubTableItem_Product& row : *products) {
        if (!row.marketpId.empty() && !offers.Contains(row.marketpId))
            offers[row.marketpId] = JsonTree::From(OfferFor(row));
    }
    return offers;
}

JsonTree ListOf(const ByMarketPid& entries) {
    JsonTree list = JsonTree::List();
    for (const auto& [marketPid, entry] : entries) list.Add(entry);
    return list;
}

void TellMarkets(LocalCall& call) { call.Answer({{"iapV4TypeList", JsonTree::List({kMarket})}}); }

void TellBalance(LocalCall& call) { call.Answer({{"balance", 0}}); }

void TellProducts(LocalCall& call, const ByMarketPid& offers) {
    call.Answer({{"iapV4ProductList", ListOf(offers)}, {"balance", 0}});
}

void GetMarketProductInfo(LocalCall& call) {
    const ByMarketPid offers = Offers();
    ByMarketPid asked;
    for (const JsonTree& marketPid : call["marketPidList"].Items()) {
        if (const JsonTree* offer = offers.Find(marketPid.AsText())) asked[marketPid.AsText()] = *offer;
    }
    TellProducts(call, asked);
}

void GetAccountUuid(LocalCall& call) {
    if (call.Kept("accountUuid").IsNull()) call.Keep("accountUuid", Guid::Random().ToString());
    call.Return({{"accountUuid", call.Kept("accountUuid")}});
}

void RefuseProduct(LocalCall& call) { call.Fail(ErrorCode::INVALID_PARAM, Code::IAPV4ProductNotExist); }

/// The receipt is kept before anybody hears of it.
void Sell(LocalCall& call) {
    const std::string marketPid = call["marketPid"].AsText();
    const std::string order = Guid::Random().ToDigits();
    const JsonTree receipt = JsonTree::Object({{"type", kMarket},
                                               {"product", Offers().ValueOr(marketPid)},
                                               {"quantity", call["quantity"].AsInt(1)},
                                               {"iapPayload", call["iapPayload"]},
                                               {"orlixiapReceipt", order},
                                               {"bypassInfo", marketPid + ":" + order}});
    call.Keep(kUnfinished, call.Kept(kUnfinished).Set(marketPid, receipt));
    call.Answer({{"iapV4Receipt", receipt}});
}

void Purchase(LocalCall& call) {
    const std::string marketPid = call["marketPid"].AsText();
    const auto* products = FindTable<SubTable_Product>();
    const SubTableItem_Product* row = products ? products->Find(&SubTableItem_Product::marketpId, marketPid) : nullptr;
    if (!row || marketPid.empty()) return RefuseProduct(call);
    if (call.Kept(kUnfinished).Has(marketPid)) return call.Fail(ErrorCode::NEED_RESTORE, Code::IAPV4NeedRestore);
    ShowStoreSheet(*row, OfferFor(*row).displayPrice, call.WhenAgreed(Sell));
}

void Restore(LocalCall& call) { call.Answer({{"iapv4ReceiptList", ListOf(call.Kept(kUnfinished).Members())}}); }

ResultAPI Finish(const LocalCall& call, const JsonTree& marketPid) {
    ByMarketPid unfinished = call.Kept(kUnfinished).Members();
    if (!unfinished.Remove(marketPid.AsText()))
        return {ErrorCode::INVALID_PARAM, Code::IAPV4PlayStoreFinishFail, "FAILED", "FAILED"};
    call.Keep(kUnfinished, JsonTree::From(unfinished));
    return {};
}

void TransactionFinish(LocalCall& call) {
    call.Answer({{"marketPid", call["marketPid"]}}, Finish(call, call["marketPid"]));
}

void TransactionMultiFinish(LocalCall& call) {
    JsonTree results = JsonTree::List();
    for (const JsonTree& marketPid : call["marketPidList"].Items()) results.Add(Finish(call, marketPid).toJson());
    call.Answer({{"resultList", results}, {"marketPidList", call["marketPidList"]}});
}

constexpr LocalService::Operation kOperations[] = {
    {"marketConnect", TellMarkets},
    {"showMarketSelection", TellMarkets},
    {"getSelectedMarket", [](LocalCall& call) { call.Return({{"iapv4Type", kMarket}}); }},
    {"getAccountUuid", GetAccountUuid},
    {"getProductInfo", [](LocalCall& call) { TellProducts(call, Offers()); }},
    {"getMarketProductInfo", GetMarketProductInfo},
    {"getSubscriptionProductInfo"},
    {"purchase", Purchase},
    {"purchaseSubscription", RefuseProduct},
    {"purchaseSubscriptionUpdate", RefuseProduct},
    {"checkPromotePurchase"},
    {"restore", Restore},
    {"restoreSubscription"},
    {"transactionFinish", TransactionFinish},
    {"transactionMultiFinish", TransactionMultiFinish},
    {"getBalanceInfo", TellBalance},
    {"showCharge", TellBalance},
    {"getConsumeInfoAgreement"},
    {"showConsumeInfoAgreement", [](LocalCall& call) { call.Answer({{"didAgree", false}}); }},
    {"showInAppMessages", [](LocalCall& call) { call.Answer({{"responseCode", 0}}); }},
};
const LocalService kService("IAPV4", kOperations, Code::IAPV4CancelPayment);

}  // namespace
