/*
 * Keeps, for products that pay daily, the last payment and the period paid for, and works out
 * whether another payment is due. Records hold UTC, while pay times are found on the local
 * calendar of the player's server, so moments are converted before they are compared.
 * Apply_AddPayDays opens or extends the period. Apply_DailyPay moves the last payment, and
 * IsPossibleDailyPay then waits for the pay time that follows it.
 */
#include "client/data/player/goods/SubPlayerData_DailyPay.h"

#include <algorithm>

#include "client/DOduradira/Util/Extensions/DateTimeExtension.h"
#include "client/DOduradira/Util/TimeUtil.h"
#include "client/data/player/goods/AssetCountable.h"
#include "client/data/tables/goods/SubTable_DailyPay.h"
#include "client/data/tables/goods/SubTable_ShopItem.h"

STORE(SubPlayerData_DailyPay);

namespace {

/// "Never", but late enough to be made local.
DateTime SecondDay() { return AddDaysForAction(DateTime::kMin, 1); }

}  // namespace

void DataDailyPay::Contract_DailyPayInfo(const ::DailyPayInfo& info) {
    _dailyPayInfo = &info;
    _dailyPayAsset = AssetCountable::Create_Asset(info.assetId, info.assetCount, *_playerData);
}

bool SubPlayerData_DailyPay::AddDataFromTable(const Table& table) {
    for (const auto& row : table.Get<SubTable_DailyPay>()) {
        if (dataDailyPayDic.Contains(row.id)) continue;
        DataDailyPay& pay = dataDailyPayDic[row.id];
        pay.Contract_PlayerData(*playerData);
        pay.id = row.id;
        // With start and end equal the period is empty, so nothing can be paid until days are
        // added or isEnabledEternal is set.
        pay.lastUtcTime = pay.startUtcTime = pay.endUtcTime = SecondDay();
        for (const DailyPayment& payment : row.payments) {
            // Assets paid in other ways get no counter, so IsRemainedPayableReward does not look
            // at them.
            if (payment.method == DailyPayPaymentMethodType::Accumulate)
                pay.payableRewardCountDic.Add(payment.assetId, 0);
        }
    }
    return true;
}

void SubPlayerData_DailyPay::Contract_PlayerData() {
    // The player pointer is not among a record's FIELDS, and the local times of a record cannot be
    // read without it.
    for (auto& [id, pay] : dataDailyPayDic) pay.Contract_PlayerData(*playerData);
}

DateTime SubPlayerData_DailyPay::GetDailyPayLocalTime(std::string_view id, DateTime utc) const {
    const auto* row = playerData->table->Get<SubTable_DailyPay>().Get_Item(id);
    return ThisDailyTime(playerData->ToLocalTime(utc), row ? row->timeOfDay : 0);
}

DateTime SubPlayerData_DailyPay::GetPrevDailyPayLocalTime(std::string_view id, DateTime utc) const {
    const DateTime today = GetDailyPayLocalTime(id, utc);
    // With a pay time of 05:00, 06:00 gives today's 05:00, while 04:00 and 05:00 sharp give
    // yesterday's.
    if (today < playerData->ToLocalTime(utc)) return today;
    return AddDaysForAction(std::max(today, SecondDay()), -1);  // the calendar's first day has none before it
}

DateTime SubPlayerData_DailyPay::GetNextDailyPayLocalTime(std::string_view id, DateTime utc) const {
    const DateTime today = GetDailyPayLocalTime(id, utc);
    // With a pay time of 05:00, 04:00 gives today's, while 05:00 sharp and 06:00 give tomorrow's.
    return today > playerData->ToLocalTime(utc) ? today : AddDaysForAction(today, 1);
}

int32_t SubPlayerData_DailyPay::GetConsumeDailyPayCount(std::string_view id, DateTime utc) const {
    const DataDailyPay* pay = GetDataDailyPay(id);
    // Counting from a pay time makes the number change at that hour. Paid on Monday at 06:00 with
    // a pay time of 05:00, it is still 1 on Wednesday at 04:00 and becomes 2 at 05:00.
    return pay ? (playerData->ToLocalTime(utc) - GetPrevDailyPayLocalTime(id, pay->lastUtcTime)).Days() : 0;
}

int32_t SubPlayerData_DailyPay::GetRemainDailyPayDayCount(std::string_view id, DateTime utc) const {
    const DataDailyPay* pay = GetDataDailyPay(id);
    // 36 hours left give 1. Less than a day gives 0, though IsPossibleDailyPay can still be true
    // then.
    return pay && utc < pay->endUtcTime ? (pay->endUtcTime - utc).Days() : 0;
}

bool SubPlayerData_DailyPay::IsPossibleDailyPay(std::string_view id, DateTime utc) const {
    const DataDailyPay* pay = GetDataDailyPay(id);
    if (!pay || utc < pay->startUtcTime) return false;
    // Paid on Monday at 06:00 with a pay time of 05:00, the next payment is possible from Tuesday
    // 05:00 sharp. The start of the period belongs to it, the end does not.
    if (playerData->ToLocalTime(utc) < GetNextDailyPayLocalTime(id, pay->lastUtcTime)) return false;
    return pay->isEnabledEternal || utc < pay->endUtcTime;
}

bool SubPlayerData_DailyPay::IsRemainedPayableReward(std::string_view id) const {
    const DataDailyPay* pay = GetDataDailyPay(id);
    if (!pay) return false;
    for (const auto& [assetId, count] : pay->payableRewardCountDic) {
        if (count > 0) return true;
    }
    return false;
}

AssetList SubPlayerData_DailyPay::GetPayAssetList(std::string_view id) const {
    const auto* row = playerData->table->Get<SubTable_DailyPay>().Get_Item(id);
    if (!row) return {};
    AssetList assets;
    for (const DailyPayment& payment : row->payments) {
        // A payment whose asset the tables lack is left out, so the list can be shorter than the
        // row's.
        if (auto asset = AssetCountable::Create_Asset(payment.assetId, payment.count, *playerData))
            assets.push_back(std::move(asset));
    }
    return assets;
}

void SubPlayerData_DailyPay::Apply_DailyPay(std::string_view id, DateTime utc) {
    if (DataDailyPay* pay = dataDailyPayDic.Find(id)) pay->lastUtcTime = utc;
}

void SubPlayerData_DailyPay::Apply_AddPayDays(std::string_view id, int32_t days, DateTime utc) {
    DataDailyPay* pay = dataDailyPayDic.Find(id);
    if (!pay) return;
    // Thirty days bought at 14:00 with a pay time of 05:00 run from 05:00 today. Bought at 03:00,
    // they also start at 05:00, so nothing can be paid for two hours. While a period still runs,
    // or at its very end, the days are added to its end and the start stays.
    if (utc > pay->endUtcTime) {
        pay->startUtcTime = TimeUtil::ToUtcTime(GetDailyPayLocalTime(id, utc), playerData->CreatedServerUtcOffset());
        pay->endUtcTime = pay->startUtcTime;
    }
    pay->endUtcTime = AddDaysForAction(pay->endUtcTime, days);
    OnApplied_AddDailyPay.Raise(id);
}
