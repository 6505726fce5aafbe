/*
 * Declares the game's access to the store: the records for products, receipts and consents, the
 * listener types, and the operations that use them. Product queries give IAPV4Product, whose
 * marketPid goes into a purchase. Purchases and restores give IAPV4Receipt, and its product's
 * marketPid then goes into transactionFinish. Everything is static and no state is held here. Most
 * results come through listeners; getSelectedMarket and getAccountUuid return theirs directly.
 */
#pragma once

#include "client/platform/publisher/sdk/ResultAPI.h"
#include "engine/base/Fields.h"
#include "engine/formats/JsonTree.h"

/// The device's store, which the SDK calls the market. A purchase stays there until its transaction is finished, and
/// every `restore` until then brings it again.
struct IAPV4 {
    // The names are what the SDK sends, and they are matched by text. A new market has to be added
    // here and in NAMES at the end, or getIAPV4Type will take it for GOOGLE_PLAYSTORE.
    enum class IAPV4Type {
        NOT_SELECTED,
        APPLE_APPSTORE,
        GOOGLE_PLAYSTORE,
        ORLIX_TAMRO,
        ONESTORE,
        AMAZON_APPSTORE,
        SAMSUNG_GALAXYSTORE,
        HUAWEI_APPGALLERY,
        FUNTAP,
        OPPO_APPMARKET,
        VIVO_APPSTORE,
        TENCENT_MYAPP,
        XIAOMI_APPSTORE,
        HUAWEI_APPGALLERY_CHINA,
        FACEBOOK_CLOUD_GAME,
        ORLIXSTORE,
        STEAM,
        NOWGG
    };

    struct IAPV4Product {
        std::string productType, marketPid, currency;
        // A number for reckoning with, in `currency`. To show a price, use displayPrice, which is
        // already written out.
        double price = 0;
        std::string displayPrice;  // as the player's country writes it
        std::string title, productDescription, originalJson, originalMarketJson, displayOriginalPrice;
        double originalPrice = 0;
        std::string iconURL;
        int32_t coinsReward = 0;

        FIELDS(IAPV4Product, productType, marketPid, currency, price, displayPrice, title, productDescription,
               originalJson, originalMarketJson, displayOriginalPrice, originalPrice, iconURL, coinsReward);
    };

    /// Worth money to whoever has it: never log it.
    struct IAPV4Receipt {
        // Also the value for an unknown name, so this type alone does not prove that the purchase
        // came from that market.
        IAPV4Type type = IAPV4Type::GOOGLE_PLAYSTORE;
        IAPV4Product product;
        int32_t quantity = 0;
        // iapPayload bears the name of the text handed to purchase, by which the game can tell
        // what a receipt was for.
        std::string iapPayload, orlixiapReceipt;
        std::string bypassInfo;  // what the game's server checks
        // The whole JSON that the receipt was read from, including keys that have no member here.
        // It is as sensitive as the receipt itself.
        JsonTree originalJsonObj;

        static IAPV4Receipt From(const JsonTree& json);

        FIELDS(IAPV4Receipt, type, product, quantity, iapPayload, orlixiapReceipt, bypassInfo, originalJsonObj);
    };

    // setFromJson fills these by position, so their order must not change without changing it too.
    struct IAPV4PurchaseParam {
        std::string marketPid, oldMarketPid, iapPayload, offerToken;

        /// Takes the keys that the text has.
        IAPV4PurchaseParam& setFromJson(std::string_view text);

        FIELDS(IAPV4PurchaseParam, marketPid, oldMarketPid, iapPayload, offerToken);
    };

    struct IAPV4ConsumeInfoUserAgreement {
        // False until an answer is read, so a record nobody has filled counts as no consent.
        bool didAgree = false;
        int64_t firstAnsweredDate = 0, lastAnsweredDate = 0;

        FIELDS(IAPV4ConsumeInfoUserAgreement, didAgree, firstAnsweredDate, lastAnsweredDate);
    };

    using MarketPids = std::vector<std::string>;

    using onIAPV4MarketInfo = SdkListener<std::vector<IAPV4Type>>;
    using onIAPV4ProductInfo = SdkListener<std::vector<IAPV4Product>, int32_t /*balance*/>;
    using onIAPV4Purchase = SdkListener<std::optional<IAPV4Receipt>>;
    using onIAPV4Restore = SdkListener<std::vector<IAPV4Receipt>>;
    using onIAPV4TransactionFinish = SdkListener<std::string /*marketPid*/>;
    using onIAPV4TransactionMultiFinish = Callback<const std::vector<ResultAPI>&, const MarketPids&>;
    using onIAPV4Balance = SdkListener<int32_t>;
    using onIAPV4CheckPromotePurchase = SdkListener<std::string /*marketPid*/>;
    using onIAPV4ShowInAppMessages = Callback<int32_t /*responseCode*/>;
    using onIAPV4GetConsumeInfoAgreement = SdkListener<std::optional<IAPV4ConsumeInfoUserAgreement>>;
    using onIAPV4ShowConsumeInfoAgreement = SdkListener<bool /*didAgree*/>;

    /// GOOGLE_PLAYSTORE for a name that no market has.
    static IAPV4Type getIAPV4Type(std::string_view name);

    static void marketConnect(onIAPV4MarketInfo listener);
    static void showMarketSelection(onIAPV4MarketInfo listener);
    static IAPV4Type getSelectedMarket();
    static std::string getAccountUuid();

    // May be called without a listener, unlike the other product queries.
    static void getProductInfo(onIAPV4ProductInfo listener = {});
    static void getMarketProductInfo(const MarketPids& marketPidList, onIAPV4ProductInfo listener);
    static void getSubscriptionProductInfo(onIAPV4ProductInfo listener);

    // The listener's receipt is optional, so check that there is one before using it, whatever the
    // result says.
    static void purchase(std::string_view marketPid, std::string_view iapPayload, onIAPV4Purchase listener);
    static void purchase(std::string_view marketPid, std::string_view iapPayload, int32_t quantity,
                         onIAPV4Purchase listener);
    // The one purchase that can carry an offerToken. purchaseSubscriptionUpdate names the old
    // subscription too, but has no place for a token.
    static void purchaseSubscription(const IAPV4PurchaseParam& param, onIAPV4Purchase listener);
    static void purchaseSubscriptionUpdate(std::string_view marketPid, std::string_view oldMarketPid,
                                           std::string_view iapPayload, onIAPV4Purchase listener);
    static void checkPromotePurchase(onIAPV4CheckPromotePurchase listener);

    // The list can hold purchases from earlier runs that were not finished. Each has to be granted
    // and then finished, or it comes again the next time.
    static void restore(onIAPV4Restore listener);
    static void restoreSubscription(onIAPV4Restore listener);
    // Call this after the game has granted what was bought. If it stops before then, `restore`
    // still brings the purchase; once finished, it no longer does.
    static void transactionFinish(std::string_view marketPid, onIAPV4TransactionFinish listener);
    // Gives one list of results and one of products, with no single result for the whole call.
    static void transactionMultiFinish(const MarketPids& marketPidList, onIAPV4TransactionMultiFinish listener);

    static void getBalanceInfo(onIAPV4Balance listener);
    static void showCharge(onIAPV4Balance listener);
    static void showInAppMessages(int32_t categoryId, onIAPV4ShowInAppMessages listener);

    /// Whether the store may learn how the player uses what he has bought.
    static void getConsumeInfoAgreement(onIAPV4GetConsumeInfoAgreement listener);
    static void showConsumeInfoAgreement(onIAPV4ShowConsumeInfoAgreement listener);
};

// Has to hold the same enumerators as the enum above. It stands outside the struct and so names
// the type in full.
NAMES(IAPV4::IAPV4Type, NOT_SELECTED, APPLE_APPSTORE, GOOGLE_PLAYSTORE, ORLIX_TAMRO, ONESTORE, AMAZON_APPSTORE,
      SAMSUNG_GALAXYSTORE, HUAWEI_APPGALLERY, FUNTAP, OPPO_APPMARKET, VIVO_APPSTORE, TENCENT_MYAPP, XIAOMI_APPSTORE,
      HUAWEI_APPGALLERY_CHINA, FACEBOOK_CLOUD_GAME, ORLIXSTORE, STEAM, NOWGG);
