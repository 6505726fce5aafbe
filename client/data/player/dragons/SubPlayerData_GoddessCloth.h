#pragma once

#include "client/data/player/PlayerData.h"
#include "client/data/player/dragons/DataGoddessCloth.h"

struct TamerInfo;

/// The tamer's outfits: one record for each row of their table, and which of them she wears.
///
/// The outfit window levels ahead of the server: Apply_LevelUp on the record, ConsumeAsset, Refresh_Abilities.
class SubPlayerData_GoddessCloth : public SubPlayerData {
public:
    void SetInitialData() override;
    /// All are locked and unlinked again.
    bool AddDataFromTable(const Table& table) override;
    void Contract_Data() override;

    /// An `equipTamer` of 0 leaves the worn one.
    void Apply_TamerList(const std::vector<TamerInfo>& tamers, int32_t equipTamer);
    /// The server's word on a level-up. It is taken whatever the highest level, and opens no bonus.
    void Apply_TamerInfo(int32_t id, int32_t level);
    void Apply_Equip(int32_t id) { dressedClothId = id; }

    /// Null for an id that the tables lack.
    DataGoddessCloth* Get_DataCloth(int32_t id) { return dataCloth_Dic.Find(id); }
    const DataGoddessCloth* Get_DataCloth(int32_t id) const { return dataCloth_Dic.Find(id); }
    const DataGoddessCloth* DressedDataCloth() const { return Get_DataCloth(dressedClothId); }
    /// A base outfit and its variants.
    std::vector<const DataGoddessCloth*> Get_DataGroupList(int32_t mainId) const;
    /// A variant needs its base outfit unlocked.
    bool IsEnableBuy(int32_t id) const;
    /// Without the levels that unlock.
    int64_t Get_TotalLevelUpCount() const;

    /// The sum of all open bonuses.
    Stat Get_TotalStat() const;
    /// That sum as of the last Refresh_Abilities, for every dragon.
    const Stat& TotalStat() const { return _totalStat; }
    /// The dragons are not told.
    void Refresh_Abilities() { _totalStat = Get_TotalStat(); }

    void Invoke_OnApply_LevelUp(int64_t added) const { OnApply_LevelUp.Raise(added); }

    OrderedMap<int32_t, DataGoddessCloth> dataCloth_Dic;
    int32_t dressedClothId = 0;
    Event<int64_t> OnApply_LevelUp;  // with the levels added

private:
    Stat _totalStat;
    FIELDS(SubPlayerData_GoddessCloth, dataCloth_Dic, dressedClothId);
};
