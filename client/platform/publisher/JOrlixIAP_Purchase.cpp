/*
 * Carries a purchase from the payment to the finished transaction. Initiate_PurchaseProduct makes
 * it the running one in _current and asks the store; OnPaid lists it as pending and starts
 * ReqIapCoroutine, which reports to the server and only then finishes with the store. A restored
 * purchase enters at ReqIapCoroutine. Failures go through Invoke_FailEvent, which frees _current
 * but leaves the pending entry. A preference for each product id remembers the row bought, for the
 * time between payment and restore.
 */
#include <algorithm>

#include "client/DOduradira/Util/Device/FirebaseUtil.h"
#include "client/DOduradira/Util/WaitForSignal.h"
#include "client/net/JGameServer.h"
#include "client/net/PacketEnum.h"
#include "client/net/commands/ShopCommands.h"
#include "client/platform/publisher/JOrlixIAP.h"
#include "engine/device/Preferences.h"
#include "engine/values/Numbers.h"

namespace {

using enum PurchaseFailResultType;

std::string KeyOf(std::string_view productId) { return "PRODUCT_" + std::string(productId); }

// A purchase that needs a restore has no case of its own, and is told as unknown.
PurchaseFailResultType FailureOf(const ResultAPI& result) {
    switch (result.code) {
        case ResultAPI::Code::IAPV4CancelPayment: return Fail_IAPSystem_UserCancelled;
        case ResultAPI::Code::IAPV4AppStoreError: return Fail_AppStoreError;
        case ResultAPI::Code::IAPV4RestrictPayments: return Fail_Orlix_IAPV4RestrictPayments;
        default: return Fail_IAPSystem_Unknown;
    }
}

bool NeedsRestore(const ResultAPI& result) {
    return result.errorCode == ResultAPI::ErrorCode::NEED_RESTORE || result.code == ResultAPI::Code::IAPV4NeedRestore;
}

ReqIap ReportOf(const JOrlixIAP::PurchasedOrlixProduct& purchase, bool restore) {
    ReqIap report;
    // Here product_id is the row and market_pid the store's product. A definition id that isn't a
    // number is reported as 0.
    report.product_id = ParseNumber<int64_t>(purchase.definitionId).value_or(0);
    report.market_pid = purchase.productId;
    report.store = "google";
    report.bypass = purchase.receipt.bypassInfo;
    report.restore = restore;
    return report;
}

}  // namespace

void JOrlixIAP::Initiate_PurchaseProduct(std::string definitionId, std::string productId, SuccessCallback onSuccess,
                                         FailCallback onFail) {
    if (IsPurchasing()) return;
    // This goes straight to onFail, as _current isn't set yet, and raises no event.
    if (!IsInitialized()) return onFail(Fail_JEngineIAP_NotInitialized);

    _current = {definitionId, std::move(onSuccess), std::move(onFail)};
    // The store refuses a product whose last purchase is still open, and that one must not lose its row. It is not
    // among the pending ones if its receipt never came, or came after a reset.
    const std::string earlier = GetProductQuorvInfo(productId);
    if (!IsProductPending(productId)) SetProductQuorvInfo(productId, definitionId);
    const auto onAnswer = [this, definitionId, productId, earlier](const ResultAPI& result, const auto& receipt) {
        if (result.isSuccess()) return OnPaid(definitionId, productId, receipt);
        // Say row 12 was paid but its receipt never came, and the player now tries row 15 with the
        // same product id. The preference says 15 until the store answers that a restore is
        // needed; then 12 is put back, so that the restore yields the row he paid for.
        const bool keepsEarlier = !earlier.empty() && (NeedsRestore(result) || IsProductPending(productId));
        keepsEarlier ? SetProductQuorvInfo(productId, earlier) : RemoveProductQuorvInfo(productId);
        Invoke_FailEvent(definitionId, FailureOf(result));
    };
    IAPV4::purchase(productId, "", {this, onAnswer});
}

// Without a receipt the preference stays, so that a restore still finds the row.
void JOrlixIAP::OnPaid(const std::string& definitionId, const std::string& productId,
                       const std::optional<IAPV4::IAPV4Receipt>& receipt) {
    // If it is paid indeed, the next start restores it.
    if (!receipt) return Invoke_FailEvent(definitionId, Fail_IAPSystem_Unknown);

    _purchasedPendingProducts.push_back({definitionId, productId, *receipt});
    // The coroutine takes a copy, so the entry may leave the list while it waits.
    StartRoutine(ReqIapCoroutine(_purchasedPendingProducts.back(), false));
}

Routine JOrlixIAP::ReqIapCoroutine(std::optional<PurchasedOrlixProduct> purchase, bool restore) {
    if (!purchase) co_return FirebaseUtil::AddCrashlyticsLog("p_PurchasedProduct == null");

    // The row may be missing by now: the first login of an account wipes all preferences.
    SetProductQuorvInfo(purchase->productId, purchase->definitionId);
    // Nobody is kept from the game by an old one.
    JGameServer& server = *JGameServer::Instance();
    const ReqIap report = ReportOf(*purchase, restore);
    const auto answer =
        co_await (restore ? server.SendAtOnce<PacketEnum::Iap>(report) : server.Send<PacketEnum::Iap>(report));
    // Without an answer it is unknown whether the server has the report, so the preference and the
    // pending entry both stay. A refusal drops the preference and passes the server's status on as
    // the failure: 105 arrives as 105.
    if (!answer.IsAnswered()) co_return Invoke_FailEvent(purchase->definitionId, Fail_IAPSystem_Unknown);
    if (!answer) {
        RemoveProductQuorvInfo(purchase->productId);
        co_return Invoke_FailEvent(purchase->definitionId, static_cast<PurchaseFailResultType>(answer->status));
    }

    // Finished only after the server has agreed: a transaction closed earlier could not be
    // restored if the report got lost.
    WaitForSignal finished;
    const auto onAnswer = [&](const ResultAPI& result, const std::string&) { finished.Signal(result.isSuccess()); };
    IAPV4::transactionFinish(purchase->productId, {&finished, onAnswer});
    co_await finished.Wait();

    RemoveProductQuorvInfo(purchase->productId);
    const bool isCurrent = _current.definitionId == purchase->definitionId;
    if (!finished.WasTrueSignal())
        co_return Invoke_FailEvent(isCurrent ? purchase->definitionId : "", Fail_IAPSystem_Unknown);
    // It leaves the list and _current before anybody is told, so that onSuccess may start the next
    // purchase at once. If it isn't the running one, an empty callback is called instead.
    RemovePending(*purchase);
    const CurrentPurchase ended = isCurrent ? std::exchange(_current, {}) : CurrentPurchase();
    ended.onSuccess(ended.definitionId);
    OnConfirmedPendingPurchasedProduct.Raise(purchase->definitionId);
}

void JOrlixIAP::Invoke_FailEvent(std::string definitionId, PurchaseFailResultType failure) {
    // An old one may be reported while the player buys something else.
    if (definitionId == _current.definitionId) std::exchange(_current, {}).onFail(failure);
    if (!definitionId.empty()) OnFailPendingPurchasedProduct.Raise(definitionId);
}

bool JOrlixIAP::IsPurchasedPendingProduct(std::string_view definitionId) const {
    return Get_PurchasedPendingProduct(definitionId).has_value();
}

auto JOrlixIAP::Get_PurchasedPendingProduct(std::string_view definitionId) const
    -> std::optional<PurchasedOrlixProduct> {
    const auto found = std::ranges::find(_purchasedPendingProducts, definitionId, &PurchasedOrlixProduct::definitionId);
    return found != _purchasedPendingProducts.end() ? std::optional(*found) : std::nullopt;
}

bool JOrlixIAP::IsProductPending(std::string_view productId) const {
    return std::ranges::count(_purchasedPendingProducts, productId, &PurchasedOrlixProduct::productId) != 0;
}

void JOrlixIAP::RemovePending(const PurchasedOrlixProduct& purchase) {
    // Compared by receipt, not by definition id: two payments for one product stay apart if their
    // bypassInfo differs, while an entry for the same payment under another row goes too.
    std::erase_if(_purchasedPendingProducts, [&](const PurchasedOrlixProduct& pending) {
        return pending.productId == purchase.productId && pending.receipt.bypassInfo == purchase.receipt.bypassInfo;
    });
}

void JOrlixIAP::ReInitiate_PendingPurchasedProduct(std::string definitionId, SuccessCallback onSuccess,
                                                   FailCallback onFail) {
    if (IsPurchasing()) return;
    // Set even when nothing is pending, so that Invoke_FailEvent finds the callbacks and clears it
    // again. Otherwise it keeps other purchases out until a ReqIapCoroutine for this id ends.
    _current = {definitionId, std::move(onSuccess), std::move(onFail)};
    if (!IsPurchasedPendingProduct(definitionId)) Invoke_FailEvent(definitionId, Fail_JEngineIAP_NoPendingProduct);
}

void JOrlixIAP::Force_CancelPendingProduct() {
    // The running purchase is dropped without a word to its callbacks.
    _current = {};
    if (!IsExistPendingProduct()) return;
    const PurchasedOrlixProduct& first = _purchasedPendingProducts.front();
    // The callback holds a copy of the entry, since the list may have changed when the answer
    // comes.
    const auto onAnswer = [this, first](const ResultAPI& result, const std::string&) {
        if (result.isSuccess()) RemovePending(first);
    };
    IAPV4::transactionFinish(first.productId, {this, onAnswer});
}

void JOrlixIAP::SetProductQuorvInfo(std::string_view productId, std::string_view definitionId) {
    Preferences::SetString(KeyOf(productId), definitionId);
    // Saved at once, as a crash may come between the payment and the report.
    Preferences::Save();
}

void JOrlixIAP::RemoveProductQuorvInfo(std::string_view productId) {
    Preferences::DeleteKey(KeyOf(productId));
    Preferences::Save();
}

std::string JOrlixIAP::GetProductQuorvInfo(std::string_view productId) {
    return Preferences::GetString(KeyOf(productId));
}

std::optional<std::string> JOrlixIAP::Get_ResotreDefinitionID(std::string_view productId) const {
    const OrlixProduct* first = Get_ProductByProductId(productId);
    if (!first) return std::nullopt;
    const std::string bought = GetProductQuorvInfo(productId);
    // If rows 12 and 15 share a product id and the preference says 15, the result is 15; without a
    // preference it is the first row, 12. The remembered id isn't checked against the table.
    return bought.empty() ? first->definitionId : bought;
}
