/*
 * Works out from the clock what a refilling count holds now. A server record sets the stored
 * count, cap, times and buff; Count then adds the charges that have passed since, or gives the
 * full cap once a daily one's refresh time is reached. That sum is not written back, so the stored
 * count stays the base until it is set again.
 */
#include "client/data/player/goods/AssetEnergy.h"

#include <algorithm>
#include <cmath>

#include "client/DOduradira/Services/JTimer.h"
#include "client/data/tables/goods/SubTable_AssetEnergy.h"
#include "client/net/records/AssetInfo.h"
#include "engine/values/Numbers.h"

namespace {

constexpr double kSecondsPerDay = 86'400;
constexpr float kLongestWait = 1e11f;  // seconds that a TimeSpan still holds

DateTime Now() { return JTimer::Instance()->Get_UTCNow(); }

/// The server says 0 for no time.
DateTime TimeOrNever(int64_t unixTime) {
    if (unixTime <= 0) return DateTime::kMin;
    return DateTime::FromUnixMilliseconds(std::min(unixTime, DateTime::kMax.UnixMilliseconds()));
}

}  // namespace

const SubTableItem_AssetEnergy& AssetEnergy::SubTableItem() const {
    return static_cast<const SubTableItem_AssetEnergy&>(Asset::SubTableItem());
}

BigInt AssetEnergy::MaxCountOfKind() const { return SubTableItem().maxCountByTime; }

bool AssetEnergy::IsDaily() const { return SubTableItem().chargeTime == 0; }

BigInt AssetEnergy::Count() const {
    BigInt count = AssetCountable::Count();
    BigInt cap = MaxCount();
    // A count above the cap is returned whole; the limit below would cut it.
    if (count >= cap) return count;
    if (IsDaily()) return refreshChargeTime != DateTime::kMin && NormalizeChargeGauge() <= 0 ? cap : count;
    // With 3 stored, a cap of 10 and 2 per charge, two charges give 7, and four give 10 rather
    // than 11.
    return std::min(cap, count + BigInt(ChargesSoFar()) * SubTableItem().chargingCount);
}

int64_t AssetEnergy::ChargesSoFar() const {
    if (lastReflashTime == DateTime::kMin) return 0;
    const double seconds = GetCharginTime();
    // A charge time of 0 or less counts as one second, and the period is at least one tick, so the
    // division below never meets a zero. A clock behind the start gives no charges.
    const auto period = Saturate<int64_t>((seconds > 0 ? seconds : 1) * TimeSpan::kTicksPerSecond);
    return std::max<int64_t>((Now() - lastReflashTime).Ticks(), 0) / std::max<int64_t>(period, 1);
}

float AssetEnergy::GetCharginTime() const {
    const float chargeTime = SubTableItem().chargeTime;
    if (timeBuff <= 0) return chargeTime;
    // The buff raises the rate, not the time: 100 seconds with a buff of 100 percent become 10000
    // / (100 + 100) = 50, not 0.
    const double rate = 10'000.0 / chargeTime;
    return float(std::max(Saturate<int32_t>(10'000 / (rate + timeBuff * rate * 0.01)), 1));
}

float AssetEnergy::NormalizeChargeGauge() const {
    if (IsDaily()) {
        // Six hours before the refresh this is 0.25. From the refresh on it stays at 0, which
        // Count takes as the sign that the energy is full.
        return std::clamp(float((refreshChargeTime - Now()).TotalSeconds() / kSecondsPerDay), 0.0f, 1.0f);
    }
    // Whole charges are dropped: 700 seconds at 300 for a charge leave about 0.33.
    return std::fmod(float((Now() - lastReflashTime).TotalSeconds()) / GetCharginTime(), 1.0f);
}

TimeSpan AssetEnergy::RemindTime() const {
    if (IsDaily()) return refreshChargeTime - Now();
    return TimeSpan::FromSeconds(GetCharginTime() * (1 - NormalizeChargeGauge()));
}

TimeSpan AssetEnergy::GetFullChargingTime() const {
    const int32_t missing = (MaxCount() - Count()).ToInt32();
    const int32_t perCharge = SubTableItem().chargingCount;
    if (!IsChargingEnable() || missing <= 0 || perCharge <= 0) return {};
    // RemindTime covers the first charge, so this counts those after it, rounded up: 5 missing at
    // 2 per charge need three charges, hence (5 - 1) / 2 = 2 later ones.
    const int32_t laterCharges = (missing - 1) / perCharge;
    const float seconds = GetCharginTime() * float(laterCharges);
    return RemindTime() + TimeSpan::FromSeconds(std::min(seconds, kLongestWait));
}

void AssetEnergy::Apply_Set(const AssetEnergyInfo& info) {
    Apply_Set(info.count);
    Apply_SetMaxCount(info.maxCount);
    lastReflashTime = TimeOrNever(info.chargingBeginTime);
    refreshChargeTime = TimeOrNever(info.refreshChargeTime);
    timeBuff = info.timeBuff;
}
