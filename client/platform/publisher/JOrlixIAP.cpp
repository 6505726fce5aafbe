// The connection to the store, its products and what it restores. Purchases are in JOrlixIAP_Purchase.cpp.

#include "client/platform/publisher/JOrlixIAP.h"

#include <algorithm>

#include "client/DOduradira/JKernel.h"
#include "client/DOduradira/Pop/JPop.h"
#include "client/DOduradira/SharedWithServer/Define/StringId/system.h"
#include "client/DOduradira/Text.h"
#include "client/data/tables/goods/SubTable_Product.h"
#include "client/data/tables/goods/SubTable_ShopItem.h"
#include "engine/device/Clock.h"

COMPONENT(JOrlixIAP);

namespace {

// The first try isn't counted among the retries, so the store is asked up to 12 times. The other
// number does count it: the fourth failure in a row is the last.
constexpr int32_t kConnectRetries = 11, kTriesInARow = 4;
constexpr double kHoursBetweenConnects = 12;

/// In place of the title's waiting sign.
void ShowNotice(std::string_view titleId, std::string_view messageId, Callback<> onConfirm) {
    JPop::Instance()->PopWaitingClose();
    JPop::Instance()->PopWindow({.title = Text(titleId),
                                 .message = Text(messageId),
                                 .confirmButtonText = Text(StringId::Str_System_Confirm),
                                 .onConfirm = std::move(onConfirm),
                                 .overPopLoading = true});
}

}  // namespace

void JOrlixIAP::OrlixMarketConnect(bool force, Callback<> onConnected) {
    const DateTime now = Clock::UtcNow();
    // Only a call with neither force nor a callback may be dropped, since a callback has to be
    // answered. The time is taken when an attempt starts, so a failed one counts too: after one at
    // 8:00, such a call at 19:59 is dropped, and at 20:00 it goes through.
    if (!force && !onConnected && (now - _lastTime_OrlixMarketConnected).TotalHours() < kHoursBetweenConnects) return;
    _lastTime_OrlixMarketConnected = now;
    _onOrlixMarketConnected = std::move(onConnected);
    _connectRetries = 0;
    Try_MarketConnect();
}

void JOrlixIAP::Try_MarketConnect() {
    const auto onAnswer = [this](const ResultAPI& result, const auto& /*markets*/) {
        // Both endings make the same call, so the callback can't tell success from giving up.
        if (result.isSuccess() || _connectRetries >= kConnectRetries) return _onOrlixMarketConnected();
        StartRoutine(CR_RetryMarketConnect());
    };
    IAPV4::marketConnect({this, onAnswer});
}

Routine JOrlixIAP::CR_RetryMarketConnect() {
    // The waits grow from 1 over 4 and 7 to 31 seconds, 176 in all before the last try. The
    // counter goes up only after the wait, hence the short first one.
    co_await RealSeconds(_connectRetries * 3 + 1);
    ++_connectRetries;
    Try_MarketConnect();
}

void JOrlixIAP::OnTableInitialized() {
    // A start that has failed isn't repeated here either.
    if (_iAPInitStatus != IAPInitStatusType::NotTriedYet) return;
    // The rows have to be listed before the request, since the answers are matched against them.
    for (const SubTableItem_Product& row : Tables().Get<SubTable_Product>())
        _products.push_back({std::to_string(row.id), std::string(row.marketpId)});
    _iAPInitStatus = IAPInitStatusType::Waiting;
    Try_GetProductInfoFromOrlix();
}

void JOrlixIAP::Try_GetProductInfoFromOrlix() { IAPV4::getProductInfo({this, &JOrlixIAP::OnProductInfo}); }

void JOrlixIAP::OnProductInfo(const ResultAPI& result, const std::vector<IAPV4::IAPV4Product>& offers, int32_t) {
    if (!result.isSuccess()) return RetryOrGiveUp(&JOrlixIAP::Try_GetProductInfoFromOrlix);
    // With this the restore gets four tries of its own.
    _failuresInARow = 0;
    iapV4ProductList = offers;
    for (const IAPV4::IAPV4Product& offer : offers) {
        const auto product = std::ranges::find(_products, offer.marketPid, &OrlixProduct::productId);
        // An offer without a row is passed over here, but stays in iapV4ProductList.
        if (product == _products.end()) continue;
        product->isInOrlix = true;
        product->localizedPriceString = offer.displayPrice;
        product->isoCurrencyCode = offer.currency;
    }
    Try_RestoreFromOrlix();
}

void JOrlixIAP::Try_RestoreFromOrlix() { IAPV4::restore({this, &JOrlixIAP::OnRestore}); }

void JOrlixIAP::OnRestore(const ResultAPI& result, const std::vector<IAPV4::IAPV4Receipt>& receipts) {
    if (result.isSuccess()) {
        for (const IAPV4::IAPV4Receipt& receipt : receipts) {
            const std::string& productId = receipt.product.marketPid;
            // A receipt whose product has no row can't be given a definition id. It isn't listed,
            // and its transaction stays open.
            if (const auto definitionId = Get_ResotreDefinitionID(productId))
                _purchasedPendingProducts.push_back({*definitionId, productId, receipt});
        }
    } else if (result.code != ResultAPI::Code::IAPV4RestrictPayments) {
        return RetryOrGiveUp(&JOrlixIAP::Try_RestoreFromOrlix);
    }
    // Restricted payments get here as well: the start counts as complete, but listeners are told
    // false. The status is set first, for listeners that ask IsInitialized.
    _iAPInitStatus = IAPInitStatusType::Initialized;
    OnInitCompleteEvent.Raise(result.isSuccess());
}

void JOrlixIAP::RetryOrGiveUp(void (JOrlixIAP::*attempt)()) {
    // After failures one to three the attempt is repeated without a wait.
    if (++_failuresInARow < kTriesInARow) return (this->*attempt)();
    _iAPInitStatus = IAPInitStatusType::Fail;
    OnInitCompleteEvent.Raise(false);
    ShowNotice(StringId::Str_System_ErrorPaymentInitTitle, StringId::Str_System_ErrorPaymentInitMsg,
               [] { JKernel::Instance()->ResetAll(); });
}

bool JOrlixIAP::IsInitialized() { return Instance() && Instance()->_iAPInitStatus == IAPInitStatusType::Initialized; }

void JOrlixIAP::Check_IsIAPInitialized(Callback<> onSuccess, Callback<> onWaiting, Callback<> onFail) const {
    // Exactly one callback runs, and a start not yet tried counts as failed. The event follows the
    // callback.
    switch (_iAPInitStatus) {
        case IAPInitStatusType::Initialized: onSuccess(); break;
        case IAPInitStatusType::Waiting: onWaiting(); break;
        case IAPInitStatusType::NotTriedYet:
        case IAPInitStatusType::Fail: onFail(); break;
    }
    OnCheckIAPInitialized.Raise(_iAPInitStatus);
}

void JOrlixIAP::Check_AddedProduct_WithTable() const {
    for (const SubTableItem_ShopItem& item : Tables().Get<SubTable_ShopItem>()) {
        // Only the row is looked for; isInOrlix plays no part. The first miss is enough, so there
        // is one notice at most.
        if (!item.UseCash() || Get_ProductByDefinitionId(item.shopItemId)) continue;
        return ShowNotice(StringId::Str_System_NewDataMsgTitle, StringId::Str_System_NeedRestartGame,
                          [] { JKernel::Instance()->GameQuit(); });
    }
}

const JOrlixIAP::OrlixProduct* JOrlixIAP::Get_ProductByDefinitionId(std::string_view definitionId) const {
    const auto product = std::ranges::find(_products, definitionId, &OrlixProduct::definitionId);
    // This points into _products, which gets its rows once, in OnTableInitialized. Later answers
    // change the entries but don't move them.
    return product != _products.end() ? &*product : nullptr;
}

const JOrlixIAP::OrlixProduct* JOrlixIAP::Get_ProductByProductId(std::string_view productId) const {
    if (productId.empty()) return nullptr;  // such rows are paid with the game's own currencies
    const auto product = std::ranges::find(_products, productId, &OrlixProduct::productId);
    return product != _products.end() ? &*product : nullptr;
}
