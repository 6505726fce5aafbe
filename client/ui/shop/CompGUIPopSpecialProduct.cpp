#include "client/ui/shop/CompGUIPopSpecialProduct.h"

#include "client/DOduradira/JPlayerDataManager.h"
#include "client/DOduradira/Services/JTimer.h"
#include "client/data/player/goods/SubPlayerData_Shop.h"
#include "client/ui/framework/Screen.h"
#include "client/ui/social/CompGUIPop_Post.h"
#include "engine/device/Clock.h"

COMPONENT(CompGUIPopSpecialProduct);

namespace {

TimeZone GetWeeklyResetTimeZone() {
    for (const char* id : {"Asia/Seoul", "Korea Standard Time"}) {
        if (const std::optional<TimeZone> zone = TimeZone::Find(id)) return *zone;
    }
    return Clock::Zone();
}

}  // namespace

void CompGUIPopSpecialProduct::Show(const DataShopItem& data, int64_t productId, int32_t buyCount, int32_t /*maxCnt*/,
                                    TimeSpan refreshTime, int32_t type, Callback<> callback) {
    _productId = productId;
    _type = Kind(type);
    _callback = std::move(callback);
    offer.Show(data, IsWeekly() ? WeeklyLook(data) : _type == Kind::NoGem ? "Gem" : "Key");
    ShowCounts(data, buyCount);
    Object().SetActive(true);
    _countDown.Stop();
    _countDown = StartRoutine(CR_CountOfferDown(offer.TXT_RemainTime, JTimer::Instance()->Get_UTCNow() + refreshTime));
}

/// A weekly offer counts the purchases that are left, any other those that were made.
void CompGUIPopSpecialProduct::ShowCounts(const DataShopItem& data, int32_t buyCount) const {
    if (!IsWeekly()) return offer.ShowCount(std::max(buyCount, 0), data.tableItem->max_buy_count);
    const OfferPack pack = _type == Kind::Weekly ? &PlayerData::weeklyPackage : &PlayerData::normalPackage;
    if (const SpecialProduct* own = FindOffer({pack}, _productId)) {
        offer.ShowCount(own->maxBuyCnt - own->buyCnt, own->maxBuyCnt);
    }
}

void CompGUIPopSpecialProduct::OnClickBuyButton() {
    const OfferPack pack = _type == Kind::Weekly ? &PlayerData::weeklyPackage : &PlayerData::timeLimitPackage;
    BuyOffer(*MyPlayerData().Get<SubPlayerData_Shop>().GetItem(_productId), {pack, &PlayerData::normalPackage},
             {this, &CompGUIPopSpecialProduct::Callback_BuyItem_Success});
}

void CompGUIPopSpecialProduct::Callback_BuyItem_Success() {
    OnClickClose();
    std::exchange(_callback, nullptr)();
    if (_type == Kind::NoKey) JPop::Instance()->StartRoutine(CompGUIPop_Post::CR_Open());  // where lie his spins
}

void CompGUIPopSpecialProduct::OnClickClose() { Object().SetActive(false); }

// The weekly reset

void CompGUIPopSpecialProduct::StartRestTimeCountdown() {
    if (!offer.TXT_RemainTime) return;
    StopRestTimeCountdown();
    _restTime = StartRoutine(EverySecond([this] { UpdateRestTimeLabel(GetTimeUntilNextWeeklyReset()); }));
}

TimeSpan CompGUIPopSpecialProduct::GetTimeUntilNextWeeklyReset() {
    const TimeZone zone = GetWeeklyResetTimeZone();
    const DateTime now = JTimer::Instance()->Get_UTCNow();
    return zone.ToUtc(GetNextWeeklyResetLocal(zone.ToLocal(now))) - now;
}

DateTime CompGUIPopSpecialProduct::GetNextWeeklyResetLocal(DateTime localNow) {
    return localNow.Date().AddDays(7 - int(localNow.Weekday()));
}

void CompGUIPopSpecialProduct::UpdateRestTimeLabel(TimeSpan remain) const {
    offer.TXT_RemainTime->text = DaysToMinutes(remain);
}
