/*
 * Routes a purchase either to the platform's store or to the game server and reports its end in
 * one way. PuchaseProduct packs callbacks and the words of thanks into a Purchase, which travels
 * by value inside the answer handlers. BuyInStore holds input and the pause handling until the
 * store answers; BuyFromServer sends a packet and may reword the thanks by what has arrived. Store
 * purchases end in Succeed or Fail, while a refusal by the server goes straight to onFailed.
 */
#include "client/ui/shop/QVIap.h"

#include "client/DOduradira/JKernel.h"
#include "client/DOduradira/Services/JAudio.h"
#include "client/DOduradira/Services/JTouchInput.h"
#include "client/DOduradira/SharedWithServer/Define/StringId/interface_messages.h"
#include "client/DOduradira/SharedWithServer/Define/StringId/interface_shop.h"
#include "client/DOduradira/SharedWithServer/Define/StringId/system.h"
#include "client/data/tables/goods/SubTable_Item.h"
#include "client/data/tables/goods/SubTable_Product.h"
#include "client/net/PacketEnum.h"
#include "client/net/commands/ShopCommands.h"
#include "client/platform/publisher/JOrlixIAP.h"
#include "client/ui/framework/Screen.h"
#include "client/ui/framework/hud/CompGUIAssetItem.h"
#include "client/ui/shop/Thanks.h"
#include "engine/values/Unicode.h"

namespace {

// Both holds are taken and released under this one label, so it must be the same on both sides.
constexpr char LABEL[] = "QVIap";
constexpr float kThanksSeconds = 5;

/// By PurchaseFailResultType.
constexpr std::string_view kExcuses[] = {StringId::Str_FailBuyProduction_PurchasingUnavailable,
                                         StringId::Str_FailBuyProduction_ExistingPurchasePending,
                                         StringId::Str_FailBuyProduction_ProductUnavailable,
                                         StringId::Str_FailBuyProduction_SignatureInvalid,
                                         StringId::Str_ToastMsg_CancelBuyProduction,
                                         StringId::Str_FailBuyProduction_PaymentDeclined,
                                         StringId::Str_FailBuyProduction_DuplicateTransaction,
                                         StringId::Str_FailBuyProduction_UnknownExcuse,
                                         StringId::Str_System_ErrorNetworkShopInit,
                                         StringId::Str_FailBuyProduction_NoReceipt,
                                         StringId::Str_FailBuyProduction_NoPendingProduct,
                                         StringId::Str_FailBuyProduction_ProductError,
                                         StringId::Str_FailBuyProduction_ReceiptError,
                                         StringId::Str_UI_Shop_iOSPurchaseBlockingCaption,
                                         StringId::Str_FailBuyProduction_StoreErrorTryAgain};

/// None for a package.
ItemInfo OnlyWareOf(const SubTableItem_Product& product) {
    // Exactly one ware and nothing by mail counts as single; otherwise the result is an empty
    // ItemInfo, whose id BuyFromServer compares with 0.
    return product.items.size() == 1 && product.items_mail.empty() ? product.items[0].ToItem() : ItemInfo{};
}

/// "10 Spins" for a single ware, else the product's name.
std::string ContentOf(const SubTableItem_Product& product, int32_t count) {
    const ItemInfo ware = OnlyWareOf(product);
    const SubTableItem_Item* row = ware.GetSubTableItem();
    // The count multiplies the worth: a ware of 10 bought 3 times reads as 30. Without a row, as
    // for a package, the product's name stands in and the count is not mentioned.
    return row ? row->Amount(ware.Worth() * count) : product.Name();
}

std::string NamesOf(const std::vector<ItemInfo>& received) {
    std::string names;
    for (const ItemInfo& item : received) {
        const SubTableItem_Item* row = item.GetSubTableItem();
        // Items that the table doesn't know are left out, and the comma depends on the text so
        // far, so a skipped first item leaves no stray one.
        if (!row) continue;
        if (!names.empty()) names += ", ";
        names += row->Amount(item.cnt);
    }
    return names;
}

std::string ThanksFor(std::string_view content) { return Text(StringId::Str_BuyingProduct_Mail_Success, content); }

/// What the store has sold all does.
bool BringsPost(const SubTableItem_Product& product) {
    // Mail goods alone are enough. Otherwise one ware that comes by post makes the whole product
    // count as post.
    return !product.items_mail.empty() || std::ranges::any_of(product.items, [&](const ProductRewardItem& ware) {
        return QVIap::IsStoreProduct(product) || ComesByPost(ware.ToItem());
    });
}

// Copied into the handlers, because the call that made it has long returned when the answer comes.
struct Purchase {
    QVIap::OnSuccess onSuccess;
    Callback<> onFailed;
    bool showSuccessMessage = true;
    std::string thanks;
    bool isInPost = false;

    void Succeed(const std::string& productId) const {
        if (showSuccessMessage) GiveThanks(thanks, isInPost, kThanksSeconds);
        JAudio::Instance()->PlaySFX(SoundId::purchase);
        // The counters are refreshed before onSuccess, so the caller's reaction finds them up to
        // date.
        CompGUIAssetItem::RefreshAll();
        onSuccess(productId);
    }

    void Fail(PurchaseFailResultType type) const {
        const auto index = size_t(type);
        // Product info is requested again after each failure that comes here, a cancelled purchase
        // included.
        IAPV4::getProductInfo({});
        // A result beyond the list gets the unknown excuse. A negative one would turn into a huge
        // size_t and end there as well.
        Toast(Text(index < std::size(kExcuses) ? kExcuses[index] : StringId::Str_FailBuyProduction_UnknownExcuse),
              ToastLook::Fail);
        onFailed();
    }
};

// Each call needs one Finish_PurchasingProcess, or input stays held under the label.
void Begin_PruchasingProcess() {
    JTouchInput::Instance()->Add_DisallowUIInputLabel(LABEL);
    JPop::Instance()->PopWaiting();
    JKernel::Instance()->Add_DisallowOnApplicationPauseLabel(LABEL);  // the store's screen is no pause
}

void Finish_PurchasingProcess() {
    JKernel::Instance()->Remove_DisallowOnApplicationPauseLabel(LABEL);
    JTouchInput::Instance()->Remove_DisallowUIInputLabel(LABEL);
    JPop::Instance()->PopWaitingClose();
}

void BuyInStore(const SubTableItem_Product& product, const Purchase& purchase) {
    const Ref<JOrlixIAP> store = JOrlixIAP::Instance();
    // The store would ignore it, and input would stay held for good.
    if (store->IsPurchasing()) return purchase.Fail(PurchaseFailResultType::Fail_IAPSystem_ExistingPurchasePending);

    const auto succeed = [purchase](const std::string& productId) {
        // Comes before Succeed, since closing the waiting popup afterwards could close one that
        // the caller's callback has opened.
        Finish_PurchasingProcess();
        purchase.Succeed(productId);
    };
    const auto fail = [purchase](PurchaseFailResultType type) {
        Finish_PurchasingProcess();
        purchase.Fail(type);
    };
    // Before the store is called, so that the holds exist whenever one of the handlers releases
    // them.
    Begin_PruchasingProcess();
    // The handlers are bound to the store and not to a screen, so they still release the holds
    // when the screen has closed.
    store->Initiate_PurchaseProduct(std::to_string(product.id), std::string(product.marketpId), {store, succeed},
                                    {store, fail});
}

void BuyFromServer(const SubTableItem_Product& product, int32_t count, const Purchase& purchase) {
    const Ref<JGameServer> server = JGameServer::Instance();
    // Takes the id and the ware by value, so the answer needs nothing of the product row.
    const auto hear = [purchase, productId = product.id, ware = OnlyWareOf(product)](const ResPruchase& answer) {
        // A refusal shows no toast from here and leaves it to the caller's callback.
        if (answer.status != 0) return purchase.onFailed();
        // The captured purchase is const inside the lambda, so a copy takes the new thanks.
        Purchase done = purchase;
        const std::vector<ItemInfo>& got = answer.rewardItems;
        // Just for a single ware with something received: InsteadOf may supply the words, else the
        // received items are named. A package keeps the thanks prepared before.
        if (ware.itemId != 0 && !got.empty()) done.thanks = InsteadOf({ware}, got).value_or(ThanksFor(NamesOf(got)));
        done.Succeed(std::to_string(productId));
    };
    server->Send<PacketEnum::BuyProduct>({.product_id = product.id, .count = count}, {server, hear});
}

}  // namespace

bool QVIap::IsStoreProduct(const SubTableItem_Product& tableItem) { return tableItem.priceType == "iap"; }

std::string QVIap::GetPriceText(const SubTableItem_Product* tableItem) {
    if (!tableItem) return "CHECK_TABLE";
    // Prices come from the store's own list, matched by market id without regard to case. Until
    // the product is in that list, the text for a missing price is shown.
    for (const IAPV4::IAPV4Product& offer : JOrlixIAP::Instance()->iapV4ProductList) {
        if (EqualsIgnoringCase(offer.marketPid, tableItem->marketpId)) return offer.displayPrice;
    }
    return Text(StringId::Str_Shop_NoPrice);
}

void QVIap::PuchaseProduct(const SubTableItem_Product& tableItem, OnSuccess onSuccess, Callback<> onFailed,
                           bool showNoti, int32_t count) {
    // The thanks and the post flag are worked out before buying, while the row and the count are
    // at hand.
    const Purchase purchase{std::move(onSuccess), std::move(onFailed), showNoti, ThanksFor(ContentOf(tableItem, count)),
                            BringsPost(tableItem)};
    if (IsStoreProduct(tableItem)) return BuyInStore(tableItem, purchase);
    BuyFromServer(tableItem, count, purchase);
}
