/*
 * Turns each store operation into one named SDK call, and the JSON answer into the types its
 * listener expects. The names given to Send after the listener are the keys of the answer that
 * fill its parameters, in that order. Where this is not enough, SendReading is given a function
 * that reads the answer itself. getSelectedMarket and getAccountUuid differ from the rest in that
 * they use what Send returns at once.
 */
#include "client/platform/publisher/sdk/IAPV4.h"

#include "client/platform/publisher/sdk/SdkCall.h"

using Call = CallOf<"IAPV4">;

// Keeps the order and length of the list. A name that is not known is not skipped but becomes
// GOOGLE_PLAYSTORE, as in getIAPV4Type.
static void TellMarkets(const IAPV4::onIAPV4MarketInfo& tell, const JsonTree& answer) {
    std::vector<IAPV4::IAPV4Type> markets;
    for (const JsonTree& name : answer["iapV4TypeList"].Items()) markets.push_back(IAPV4::getIAPV4Type(name.AsText()));
    tell(ResultOf(answer), markets);
}

IAPV4::IAPV4Receipt IAPV4::IAPV4Receipt::From(const JsonTree& json) {
    // The generic reading comes first, then the two members that need more are overwritten: `type`
    // for its fallback, and originalJsonObj because it is the whole object and not a value in it.
    auto receipt = ReadFields<IAPV4Receipt>(json);
    receipt.type = getIAPV4Type(json["type"].AsText());
    receipt.originalJsonObj = json;
    return receipt;
}

IAPV4::IAPV4PurchaseParam& IAPV4::IAPV4PurchaseParam::setFromJson(std::string_view text) {
    const JsonTree json = JsonTree::Parse(text);
    // Each present value is the default for its key, so a missing key changes nothing:
    // {"marketPid":"c"} on a param with marketPid "a" and iapPayload "b" leaves "c" and "b". The
    // values are matched by position with the members of the struct, and as all are strings the
    // compiler would not notice a changed order.
    return *this = {json["marketPid"].AsText(marketPid), json["oldMarketPid"].AsText(oldMarketPid),
                    json["iapPayload"].AsText(iapPayload), json["offerToken"].AsText(offerToken)};
}

IAPV4::IAPV4Type IAPV4::getIAPV4Type(std::string_view name) {
    return FromName<IAPV4Type>(name).value_or(IAPV4Type::GOOGLE_PLAYSTORE);
}

void IAPV4::marketConnect(onIAPV4MarketInfo listener) { Call("marketConnect").SendReading(listener, TellMarkets); }

void IAPV4::showMarketSelection(onIAPV4MarketInfo listener) {
    Call("showMarketSelection").SendReading(listener, TellMarkets);
}

IAPV4::IAPV4Type IAPV4::getSelectedMarket() {
    // The default matters: without it, an answer that has no market would fall through to
    // GOOGLE_PLAYSTORE.
    return getIAPV4Type(Call("getSelectedMarket").Send()["iapv4Type"].AsText("NOT_SELECTED"));
}

std::string IAPV4::getAccountUuid() { return Call("getAccountUuid").Send()["accountUuid"].AsText(); }

void IAPV4::getProductInfo(onIAPV4ProductInfo listener) {
    Call("getProductInfo").Send(listener, "iapV4ProductList", "balance");
}

void IAPV4::getMarketProductInfo(const MarketPids& marketPidList, onIAPV4ProductInfo listener) {
    Call("getMarketProductInfo", {{"marketPidList", marketPidList}}).Send(listener, "iapV4ProductList", "balance");
}

void IAPV4::getSubscriptionProductInfo(onIAPV4ProductInfo listener) {
    Call("getSubscriptionProductInfo").Send(listener, "iapV4ProductList", "balance");
}

void IAPV4::purchase(std::string_view marketPid, std::string_view iapPayload, onIAPV4Purchase listener) {
    Call("purchase", {{"marketPid", marketPid}, {"iapPayload", iapPayload}}).Send(listener, "iapV4Receipt");
}

// The overload above sends no quantity at all, rather than a quantity of 1.
void IAPV4::purchase(std::string_view marketPid, std::string_view iapPayload, int32_t quantity,
                     onIAPV4Purchase listener) {
    Call("purchase", {{"marketPid", marketPid}, {"iapPayload", iapPayload}, {"quantity", quantity}})
        .Send(listener, "iapV4Receipt");
}

void IAPV4::purchaseSubscription(const IAPV4PurchaseParam& param, onIAPV4Purchase listener) {
    // The param is sent as a text of JSON under one key, unlike the single values of the other
    // purchases.
    Call("purchaseSubscription", {{"param", ToSdk(param).ToString()}}).Send(listener, "iapV4Receipt");
}

void IAPV4::purchaseSubscriptionUpdate(std::string_view marketPid, std::string_view oldMarketPid,
                                       std::string_view iapPayload, onIAPV4Purchase listener) {
    Call("purchaseSubscriptionUpdate",
         {{"marketPid", marketPid}, {"oldMarketPid", oldMarketPid}, {"iapPayload", iapPayload}})
        .Send(listener, "iapV4Receipt");
}

void IAPV4::checkPromotePurchase(onIAPV4CheckPromotePurchase listener) {
    Call("checkPromotePurchase").Send(listener, "marketPid");
}

// These two keys have a small "v".
void IAPV4::restore(onIAPV4Restore listener) { Call("restore").Send(listener, "iapv4ReceiptList"); }

void IAPV4::restoreSubscription(onIAPV4Restore listener) {
    Call("restoreSubscription").Send(listener, "iapv4ReceiptList");
}

void IAPV4::transactionFinish(std::string_view marketPid, onIAPV4TransactionFinish listener) {
    Call("transactionFinish", {{"marketPid", marketPid}}).Send(listener, "marketPid");
}

// The listener gets a list of results in place of a single one, so this reads both lists itself. A
// caller has to look through the results, as one call can cover several products.
void IAPV4::transactionMultiFinish(const MarketPids& marketPidList, onIAPV4TransactionMultiFinish listener) {
    Call("transactionMultiFinish", {{"marketPidList", marketPidList}})
        .SendReading(listener, [](auto& tell, const JsonTree& answer) {
            tell(FromSdk<std::vector<ResultAPI>>(answer["resultList"]), FromSdk<MarketPids>(answer["marketPidList"]));
        });
}

void IAPV4::getBalanceInfo(onIAPV4Balance listener) { Call("getBalanceInfo").Send(listener, "balance"); }

void IAPV4::showCharge(onIAPV4Balance listener) { Call("showCharge").Send(listener, "balance"); }

void IAPV4::showInAppMessages(int32_t categoryId, onIAPV4ShowInAppMessages listener) {
    // There is no ResultAPI here. An answer without a response code is told as -1.
    Call("showInAppMessages", {{"categoryId", categoryId}})
        .SendReading(listener, [](auto& tell, const JsonTree& answer) { tell(answer["responseCode"].AsInt(-1)); });
}

void IAPV4::getConsumeInfoAgreement(onIAPV4GetConsumeInfoAgreement listener) {
    Call("getConsumeInfoAgreement").Send(listener, "info");
}

void IAPV4::showConsumeInfoAgreement(onIAPV4ShowConsumeInfoAgreement listener) {
    Call("showConsumeInfoAgreement").Send(listener, "didAgree");
}
