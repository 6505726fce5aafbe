/*
 * Opens a popup for a jumping offer, counts its time down and sells it. Show fills the sheet first
 * and keeps the product id and callback for the buy button. After a purchase the popup closes and
 * then runs the callback.
 */
#include "client/ui/shop/PopJumpingPackage.h"

#include "client/DOduradira/JPlayerDataManager.h"
#include "client/DOduradira/Services/JTimer.h"
#include "client/data/player/goods/SubPlayerData_Shop.h"
#include "client/ui/dragon/CompGUIEvolutionSet.h"

COMPONENT(PopJumpingPackage);

void PopJumpingPackage::Show(const DataShopItem& product, int64_t productId, int32_t /*buyCount*/, TimeSpan refreshTime,
                             int32_t evolVal, Callback<> callback) {
    // evolVal 3 shows stars 3 and 4, while 1 shows 0 and 1.
    const int32_t starBefore = evolVal > 1 ? evolVal : 0, starAfter = evolVal > 1 ? evolVal + 1 : evolVal;
    // When the sheet refuses, the popup isn't opened and the former id and callback stay.
    if (!jump.Show(product, evolVal, starBefore, starAfter, CompGUIEvolutionSet::kBestStage)) return;
    _productId = productId;
    _callback = std::move(callback);
    Object().SetActive(true);
    _countDown.Stop();
    // The remaining time becomes a fixed end on the server's clock, which the countdown needs.
    _countDown = StartRoutine(CR_CountOfferDown(jump.TXT_RemainTime, JTimer::Instance()->Get_UTCNow() + refreshTime));
}

void PopJumpingPackage::Close() { Object().SetActive(false); }

void PopJumpingPackage::OnClickBuyButton() {
    BuyOffer(*MyPlayerData().Get<SubPlayerData_Shop>().GetItem(_productId), {&PlayerData::jumpingPackage},
             {this, &PopJumpingPackage::Callback_BuyItem_Success});
}

void PopJumpingPackage::Callback_BuyItem_Success() {
    Close();
    // Emptied before it runs, so it can't run twice, and a callback that it sets through Show is
    // not wiped afterwards.
    std::exchange(_callback, nullptr)();
}
