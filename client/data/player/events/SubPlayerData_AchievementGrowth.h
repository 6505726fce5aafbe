#pragma once

#include "client/data/player/PlayerData.h"
#include "client/data/player/SortedSerializableDictionary.h"

struct SubTableItem_AchievementGrowthGroup;
struct SubTableItem_AchievementGrowthItem;

/// An achievement whose steps give points to its group.
struct DataAchievementGrowthItem {
    int32_t CurStepForDisplay() const { return curStepIndex + 1; }

    std::string id;
    int32_t curStepIndex = 0;
    std::vector<Flag> isTakeRewardList;                                // by step
    const SubTableItem_AchievementGrowthItem* subTableItem = nullptr;  // null while only newer tables have it
    FIELDS(DataAchievementGrowthItem, id, curStepIndex, isTakeRewardList);
};

struct DataAchievementGrowthGroup {
    int32_t CurLevelForDisplay() const { return levelIndex + 1; }

    std::string id;
    int64_t curPoint = 0;
    int32_t levelIndex = 0;
    std::vector<const DataAchievementGrowthItem*> groupItemList;
    const SubTableItem_AchievementGrowthGroup* subTableItem = nullptr;  // null while only newer tables have it
    FIELDS(DataAchievementGrowthGroup, id, curPoint, levelIndex);
};

/// A record for each growth achievement and each group of them. The server tells nothing of their progress.
class SubPlayerData_AchievementGrowth : public SubPlayerData {
public:
    void SetInitialData() override { AddDataFromTable(*playerData->table); }
    /// Records whose rows remain keep their progress.
    bool AddDataFromTable(const Table& table) override;
    void Contract_Data() override;

    // An unknown id answers null, false, zero or nothing.

    const DataAchievementGrowthGroup* GetDataGroup(std::string_view id) const { return dataGroupDic.Find(id); }
    bool IsMaxGroupLevel(std::string_view groupId) const;
    /// At the highest level, what the last one has cost.
    int32_t GetNeedPoint(std::string_view groupId) const;
    int32_t GetCurNeedPointToLevelUp(std::string_view groupId) const { return GetNeedPoint(groupId); }
    /// Accepts the request, and changes nothing.
    bool ApplyGroupLevelUp(std::string_view /*groupId*/, bool /*levelUpWithAllPoints*/) { return true; }

    const DataAchievementGrowthItem* GetDataGroupItem(std::string_view id) const { return dataItemDic.Find(id); }
    bool IsMaxStep(std::string_view itemId) const;
    // After the last step these two stay at that step's.
    int32_t GetStepRewardPoint(std::string_view itemId) const;
    std::string_view GetCurDataTermsId(std::string_view itemId) const;

    void Invoke_AppliedGroupItemTakeReward(std::string_view itemId) { OnAppliedGroupItemTakeReward.Raise(itemId); }

    SortedSerializableDictionary<std::string, DataAchievementGrowthGroup> dataGroupDic;
    SortedSerializableDictionary<std::string, DataAchievementGrowthItem> dataItemDic;
    Event<std::string_view> OnAppliedGroupItemTakeReward;
    Event<> OnAppliedGroupLevelUp;

    FIELDS(SubPlayerData_AchievementGrowth, dataGroupDic, dataItemDic);
};
