#pragma once

#include "client/data/player/PlayerData.h"
#include "client/data/player/SortedSerializableDictionary.h"
#include "client/data/player/goods/Asset.h"

struct DailyPayInfo;

/// A purchase that pays once a day, for a number of days.
class DataDailyPay {
public:
    void Contract_PlayerData(const PlayerData& player) { _playerData = &player; }
    /// It must last as long as the player's tables.
    void Contract_DailyPayInfo(const ::DailyPayInfo& info);
    // Null before that
    const ::DailyPayInfo* DailyPayInfo() const { return _dailyPayInfo; }
    std::shared_ptr<const AssetCountable> DailyPayAsset() const { return _dailyPayAsset; }

    DateTime LastLocalTime() const { return _playerData->ToLocalTime(lastUtcTime); }
    DateTime StartLocalTime() const { return _playerData->ToLocalTime(startUtcTime); }
    DateTime EndLocalTime() const { return _playerData->ToLocalTime(endUtcTime); }

    void OnDailyPay() { OnApplied_DailyPay.Raise(); }

    std::string id;
    DateTime lastUtcTime;               // of the last payment
    DateTime startUtcTime, endUtcTime;  // what is paid for
    bool isEnabledEternal = false;
    SortedSerializableDictionary<std::string, int32_t> payableRewardCountDic;  // what has piled up, by asset id
    int32_t payableRewardCount = 0;
    Event<> OnApplied_DailyPay;

private:
    const PlayerData* _playerData = nullptr;
    const ::DailyPayInfo* _dailyPayInfo = nullptr;
    std::shared_ptr<AssetCountable> _dailyPayAsset;

    FIELDS(DataDailyPay, id, lastUtcTime, startUtcTime, endUtcTime, isEnabledEternal, payableRewardCountDic,
           payableRewardCount);
};

/// A record for each product that pays daily. Its hour is one of the server on which the player was created.
/// For an unknown id nothing remains, is possible or changes, and the hour is midnight.
class SubPlayerData_DailyPay : public SubPlayerData {
public:
    void SetInitialData() override { AddDataFromTable(*playerData->table); }
    /// Only adds.
    bool AddDataFromTable(const Table& table) override;
    void Contract_PlayerData() override;

    const DataDailyPay* GetDataDailyPay(std::string_view id) const { return dataDailyPayDic.Find(id); }

    /// The pay time of that moment's local day.
    DateTime GetDailyPayLocalTime(std::string_view id, DateTime utc) const;
    // Neither is that moment itself.
    DateTime GetPrevDailyPayLocalTime(std::string_view id, DateTime utc) const;
    DateTime GetNextDailyPayLocalTime(std::string_view id, DateTime utc) const;

    /// Whole days since the pay time before the last payment.
    int32_t GetConsumeDailyPayCount(std::string_view id, DateTime utc) const;
    /// Whole days.
    int32_t GetRemainDailyPayDayCount(std::string_view id, DateTime utc) const;
    bool IsRemainedPayDayCount(std::string_view id, DateTime utc) const {
        return GetRemainDailyPayDayCount(id, utc) > 0;
    }
    bool IsPossibleDailyPay(std::string_view id, DateTime utc) const;
    bool IsRemainedPayableReward(std::string_view id) const;
    /// What one day pays, by whatever method.
    AssetList GetPayAssetList(std::string_view id) const;

    /// Notes the payment, but hands nothing out.
    void Apply_DailyPay(std::string_view id, DateTime utc);
    /// A period that has run out starts anew at today's pay time.
    void Apply_AddPayDays(std::string_view id, int32_t days, DateTime utc);

    SortedSerializableDictionary<std::string, DataDailyPay> dataDailyPayDic;
    Event<std::string_view> OnApplied_AddDailyPay;

    FIELDS(SubPlayerData_DailyPay, dataDailyPayDic);
};
