/*
 * Shows single offers and sells them, each view with a countdown to the offer's end. SetData fills
 * the sheet and keeps a copy of the offer, which the countdown and the buy button use later.
 * BuyOffer counts the purchase in the player's packs and then calls back, whereupon the view
 * updates or hides itself.
 */
#include "client/ui/shop/LimitPackageGroup.h"

#include "client/DOduradira/JPlayerDataManager.h"
#include "client/data/player/goods/SubPlayerData_Shop.h"

COMPONENT(LimitPackageGroup);
COMPONENT(JumpingPackageGroup);

namespace {

// FindOffer searches in this order and takes the first match.
constexpr std::initializer_list<OfferPack> kPacks = {&PlayerData::timeLimitPackage, &PlayerData::normalPackage,
                                                     &PlayerData::weeklyPackage, &PlayerData::summonFestivalPackage};

}  // namespace

// One of all kinds but the jumping ones

void LimitPackageGroup::SetData(const DataShopItem& product, const SpecialProduct& specialProduct,
                                CompGUIPop_LimitShop::TabType type) {
    using enum CompGUIPop_LimitShop::TabType;
    // Must precede CountDown, which reads the end from this copy.
    _specialProduct = specialProduct;
    offer.Show(product, type == Gem ? "Gem" : type == Key ? "Key" : WeeklyLook(product));
    if (type == Weekly) Hide(offer.bonusObj);
    // Shows what is left: a limit of 5 with 2 bought gives "3/5".
    offer.ShowCount(specialProduct.maxBuyCnt - specialProduct.buyCnt, specialProduct.maxBuyCnt);
    CountDown();
}

// Runs from SetData and from OnEnable, as either may come first. Without data or while not running
// it starts nothing, and stopping the old routine keeps two from writing the same label.
void LimitPackageGroup::CountDown() {
    _countDown.Stop();
    if (_specialProduct.productId == 0 || !IsRunning()) return;
    _countDown = StartRoutine(CR_CountOfferDown(offer.TXT_RemainTime, _specialProduct.End()));
}

void LimitPackageGroup::OnClickBuyButton() {
    BuyOffer(*WareOf(_specialProduct), kPacks, {this, &LimitPackageGroup::Callback_BuyItem_Success});
}

void LimitPackageGroup::Callback_BuyItem_Success() {
    // The purchase was counted in the player's record, not in the copy held here, so the count is
    // read from there.
    const SpecialProduct* own = FindOffer(kPacks, _specialProduct.productId);
    if (!own) return;
    offer.ShowCount(own->maxBuyCnt - own->buyCnt, own->maxBuyCnt);
    if (own->state == int32_t(SpecialProduct::eState::Complete)) Object().SetActive(false);
}

// A jumping one

bool JumpingPackageGroup::SetData(const DataShopItem& product, const SpecialProduct& specialProduct, int32_t evolVal) {
    // For evolVal 3 the sheet shows star 3 before and star 4 after. On false the previous offer
    // and its countdown stay.
    if (!jump.Show(product, evolVal, evolVal, evolVal + 1, evolVal)) return false;
    _specialProduct = specialProduct;
    CountDown();
    return true;
}

void JumpingPackageGroup::CountDown() {
    _countDown.Stop();
    if (_specialProduct.productId == 0 || !IsRunning()) return;
    _countDown = StartRoutine(CR_CountOfferDown(jump.TXT_RemainTime, _specialProduct.End()));
}

void JumpingPackageGroup::OnClickBuyButton() {
    BuyOffer(*WareOf(_specialProduct), {&PlayerData::jumpingPackage},
             {this, &JumpingPackageGroup::Callback_BuyItem_Success});
}

void JumpingPackageGroup::Callback_BuyItem_Success() { Object().SetActive(false); }
