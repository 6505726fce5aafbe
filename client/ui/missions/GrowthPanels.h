#pragma once

#include "client/ui/framework/Screen.h"

class CompGUIAssetItem;
class CompGUIStateGroup;
struct DataAchievementGrowthItem;
struct SubTableItem_AchievementGrowthGroup;

/// An achievement of a group: its step, what it asks for, and the points that it gives.
class CompGUIAchievementGrowthGroupItem : public Component {
public:
    void Set(const DataAchievementGrowthItem* item);

private:
    Ref<CompGUIStateGroup> stategroup;  // by what it asks for
    Ref<CompGUIAssetItem> assetItem;
    Ref<Label> curCountText, targetCountText, stepText, rewardPointText, termsDescText;
    Ref<Slider> progress;

    FIELDS(CompGUIAchievementGrowthGroupItem, stategroup, assetItem, curCountText, targetCountText, stepText,
           rewardPointText, termsDescText, progress);
};

/// What a level of a group brings.
class CompGUIPopShowAchievementGrowthAppliedStatItem : public Component {
public:
    void Set(int32_t level, std::string_view statId, bool isReached);

private:
    Ref<Label> levelText, abilityText;
    Ref<CompGUIStateGroup> stateGroup;  // "Active" once it has come, else "Waiting"

    FIELDS(CompGUIPopShowAchievementGrowthAppliedStatItem, levelText, abilityText, stateGroup);
};

/// That of all its levels.
class CompGUIPopShowAchievementGrowthAppliedStat : public CompGUIPop {
public:
    void Set(const std::string& groupId);
    void Close() override { Object().SetActive(false); }

private:
    Ref<CompGUIStateGroup> activeStateGroup;  // "Active" once it shows a group
    Ref<CompElementGroup> levelStatElementGroup;

    FIELDS(CompGUIPopShowAchievementGrowthAppliedStat, activeStateGroup, levelStatElementGroup);
};
