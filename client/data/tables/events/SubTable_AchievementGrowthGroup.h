#pragma once

#include "client/data/tables/Table.h"

/// Achievements whose points level up together. It has a line for each level, and they must stand together.
struct SubTableItem_AchievementGrowthGroup {
    std::string_view id;
    int32_t maxLevel = 0;                            // lines beyond it are passed over
    std::vector<int32_t> needPointList;              // by level
    std::vector<std::string_view> rewardStatIdList;  // by level

    void Merge(const SubTableItem_AchievementGrowthGroup& later);
    FIELDS(SubTableItem_AchievementGrowthGroup, id, maxLevel, needPointList, rewardStatIdList);
};

class SubTable_AchievementGrowthGroup : public KeyedTable<&SubTableItem_AchievementGrowthGroup::id> {
    const void* FileLastRow(Repeated repeated) override;

    int32_t _linesTaken = 0;  // since the last new group
};
