#pragma once

#include "client/DOduradira/JCoreSingleton.h"
#include "client/platform/publisher/PurchaseFailResultType.h"
#include "client/platform/publisher/sdk/IAPV4.h"
#include "engine/values/DateTime.h"

/// Purchases for real money, one at a time: the store takes the money, the game's server sends the goods by mail, and
/// only then is the store's transaction finished. What is cut short on this road comes back from the store at the next
/// start, and the login reports it again.
///
/// A definition id is the id of a row of SubTable_Product, as text. A product id is what the store calls that row, and
/// several rows may share one.
class JOrlixIAP : public JCoreSingleton<JOrlixIAP> {
public:
    enum class IAPInitStatusType { NotTriedYet, Waiting, Initialized, Fail };

    struct OrlixProduct {
        std::string definitionId, productId;
        bool isInOrlix = false;  // the store knows it; said only of the first row with its product id
        std::string localizedPriceString = "error", isoCurrencyCode = "error";
    };

    /// Paid, but its transaction is still open.
    struct PurchasedOrlixProduct {
        std::string definitionId, productId;
        IAPV4::IAPV4Receipt receipt;
    };

    using SuccessCallback = Callback<const std::string& /*definitionId*/>;
    /// Gets a member of the enumeration, or from 100 on the eStatus with which the server has refused.
    using FailCallback = Callback<PurchaseFailResultType>;

    // The start

    /// Calls back when it is connected, or has given up. Unforced and without a callback, once in 12 hours.
    void OrlixMarketConnect(bool force, Callback<> onConnected);
    /// Lists the products of the root table, fetches their prices, and restores the open purchases. Once.
    void OnTableInitialized();
    /// Also on a device that allows no payments, where every purchase then fails.
    static bool IsInitialized();
    void Check_IsIAPInitialized(Callback<> onSuccess, Callback<> onWaiting, Callback<> onFail) const;
    /// Asks for a restart when the older shop table sells what the store's list lacks.
    void Check_AddedProduct_WithTable() const;

    Event<bool> OnInitCompleteEvent;  // true when purchases can be made
    Event<IAPInitStatusType> OnCheckIAPInitialized;

    // Products

    const std::vector<OrlixProduct>& Products() const { return _products; }
    /// The first with this id, or null.
    const OrlixProduct* Get_ProductByDefinitionId(std::string_view definitionId) const;
    const OrlixProduct* Get_ProductByProductId(std::string_view productId) const;

    std::vector<IAPV4::IAPV4Product> iapV4ProductList;  // as the store has listed them

    // Purchases

    bool IsPurchasing() const { return !_current.definitionId.empty(); }
    /// Ends with one of the callbacks. While another purchase runs it does nothing, and calls neither.
    void Initiate_PurchaseProduct(std::string definitionId, std::string productId, SuccessCallback onSuccess,
                                  FailCallback onFail);
    /// Reports a purchase to the server, and has the store finish it. Whether both have agreed shows in the end: it is
    /// then no longer pending.
    Routine ReqIapCoroutine(std::optional<PurchasedOrlixProduct> purchase, bool restore);

    const std::vector<PurchasedOrlixProduct>& PurchasedPendingProducts() const { return _purchasedPendingProducts; }
    bool IsExistPendingProduct() const { return !_purchasedPendingProducts.empty(); }
    bool IsPurchasedPendingProduct(std::string_view definitionId) const;
    std::optional<PurchasedOrlixProduct> Get_PurchasedPendingProduct(std::string_view definitionId) const;
    /// Makes it the running purchase, whose callbacks hear how the next ReqIapCoroutine ends.
    void ReInitiate_PendingPurchasedProduct(std::string definitionId, SuccessCallback onSuccess, FailCallback onFail);
    /// Finishes the first pending one without telling the server: its goods are lost.
    void Force_CancelPendingProduct();

    Event<const std::string&> OnConfirmedPendingPurchasedProduct, OnFailPendingPurchasedProduct;  // definition ids

    // Which row was bought under a product id: a preference, so that it outlasts a crash

    static void SetProductQuorvInfo(std::string_view productId, std::string_view definitionId);
    static void RemoveProductQuorvInfo(std::string_view productId);
    static std::string GetProductQuorvInfo(std::string_view productId);
    /// That one, else the first row with this product id. None when no row has it.
    std::optional<std::string> Get_ResotreDefinitionID(std::string_view productId) const;

private:
    struct CurrentPurchase {
        std::string definitionId;  // empty while none runs
        SuccessCallback onSuccess;
        FailCallback onFail;
    };

    void Try_MarketConnect();
    Routine CR_RetryMarketConnect();
    void Try_GetProductInfoFromOrlix();
    void OnProductInfo(const ResultAPI& result, const std::vector<IAPV4::IAPV4Product>& offers, int32_t balance);
    void Try_RestoreFromOrlix();
    void OnRestore(const ResultAPI& result, const std::vector<IAPV4::IAPV4Receipt>& receipts);
    void RetryOrGiveUp(void (JOrlixIAP::*attempt)());

    void OnPaid(const std::string& definitionId, const std::string& productId,
                const std::optional<IAPV4::IAPV4Receipt>& receipt);
    bool IsProductPending(std::string_view productId) const;
    void RemovePending(const PurchasedOrlixProduct& purchase);
    void Invoke_FailEvent(std::string definitionId, PurchaseFailResultType failure);

    IAPInitStatusType _iAPInitStatus = IAPInitStatusType::NotTriedYet;
    std::vector<OrlixProduct> _products;
    std::vector<PurchasedOrlixProduct> _purchasedPendingProducts;
    CurrentPurchase _current;

    int32_t _connectRetries = 0;
    int32_t _failuresInARow = 0;  // of product info or restore
    Callback<> _onOrlixMarketConnected;
    DateTime _lastTime_OrlixMarketConnected = DateTime::kMin;

    FIELDS(JOrlixIAP);
};
