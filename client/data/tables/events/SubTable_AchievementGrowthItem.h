#pragma once

#include "client/data/tables/Table.h"

/// An achievement in steps. Each of its lines gives the goal for the steps up to its `toStepIndex`.
struct SubTableItem_AchievementGrowthItem {
    std::string_view id, groupId;
    std::vector<std::string_view> termsIdList;  // by step
    std::string_view descStrId;
    int32_t maxStepIndex = 0;  // the count of its steps
    int32_t toStepIndex = 0;   // of its last line
    int32_t point = 0, addPointPerStep = 0;
    std::string_view rewardAssetId;

    void OnRead();
    void Merge(const SubTableItem_AchievementGrowthItem& later);
    FIELDS(SubTableItem_AchievementGrowthItem, id, groupId, termsId, toStepIndex, point, addPointPerStep,
           rewardAssetId);

private:
    void AddSteps(int32_t lastStepBefore, std::string_view stepsTermsId);

    std::string_view termsId;  // of its first line
};

class SubTable_AchievementGrowthItem : public KeyedTable<&SubTableItem_AchievementGrowthItem::id> {};
