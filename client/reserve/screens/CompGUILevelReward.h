/*
 * Declares a paged reward list that knows nothing of where levels and rewards come from: the owner
 * answers through callbacks, and the list keeps just the tiers on show and the two levels it read
 * last. Init comes before Refresh, and Refresh with CreateTierItemList before there is a tier to
 * show or scroll to.
 */
#pragma once

#include <functional>

#include "client/data/player/goods/AssetCountable.h"
#include "client/data/player/goods/ItemInfo.h"
#include "engine/Component.h"

class Animator;
class CompElementGroup;
class CompGUIStateGroup;
class CompScrollSlider;
class Label;
struct CompGUIPassTier;
struct EnterBattleCharacterInfo;

/// Rewards for levels, a page at a time. Its owner knows the levels, and takes the rewards.
class CompGUILevelReward : public Component {
public:
    // Bits that can be combined. Default leaves out CreateTierItemList and so keeps the page; All
    // has the 31 low bits set and includes it.
    enum RefreshFlag : uint32_t {
        CreateTierItemList = 1,
        PointProgress = 2,
        Etc = 4,
        ScrollToCurrentTier = 8,
        Default = PointProgress | Etc | ScrollToCurrentTier,
        All = INT32_MAX
    };

    // Apart from setItemTitleText the callbacks are called without a check, and an empty
    // std::function throws when called.
    struct Owner {
        std::string title = {}, toNextLevelDesc = {};
        std::function<int32_t()> getCurRewardLevel, getCurLevel;
        int32_t maxLevel = 0;
        std::function<bool(int32_t level)> hasReward;
        std::function<std::vector<std::shared_ptr<const AssetCountable>>(int32_t level)> getAssetList;
        std::function<void(int32_t level)> onTakeButtonClicked;
        std::function<bool(int32_t level)> isTakeReward;
        std::function<void(int32_t level, Label& tierName, Label& neededPoints)> setItemTitleText = {};  // optional
    };

    /// What it asks must live as long as it does.
    void Init(Owner owner);
    void Refresh(uint32_t flags);
    /// 0 on a page without tiers.
    int32_t GetLastTierItemLevel() const { return tierItemList.empty() ? 0 : tierItemList.back().rewardLevel; }

    // After the owner has taken one, or all
    void OnTakeReward(int32_t level, std::string title, std::vector<ItemInfo> rewards,
                      std::span<const EnterBattleCharacterInfo> entering);
    // While a finished page still waits to be turned, this speeds up the animation and shows no
    // rewards.
    void OnTakeAllReward(std::string title, std::vector<ItemInfo> rewards,
                         std::span<const EnterBattleCharacterInfo> entering);
    void Clear();

private:
    // Pairs a tier with its level, which CompGUIPassTier itself does not hold.
    struct TierItem {
        Ref<CompGUIPassTier> comp;
        int32_t rewardLevel = 0;
    };

    std::vector<int32_t> LevelsOfPage() const;
    void CreateTiers();
    void ShowTier(const TierItem& tier, bool isAllTaken) const;
    // isPageDone is asked on confirmation, not during this call.
    void ShowRewards(std::string title, std::vector<ItemInfo> rewards,
                     std::span<const EnterBattleCharacterInfo> entering, std::function<bool()> isPageDone);

    Ref<CompElementGroup> levelRewardAssetCompElementGroup;
    int32_t levelRewardItemCount = 10;  // levels on a page
    Ref<Label> titleText, toNextLevelDescText, toGoTierText;
    Ref<CompGUIStateGroup> allRewardTakenStateGroup;  // Taken, Takable
    Ref<Animator> toGoTierAnimator;                   // None, NextLevel
    Ref<CompScrollSlider> compScrollSlider;

    Owner _owner;
    // In ascending order of level, so that the last entry has the highest level of the page.
    std::vector<TierItem> tierItemList;
    // Copies of the owner's answers. Refresh limits curLevel to maxLevel.
    int32_t curLevel = 0, curRewardLevel = 0;

    FIELDS(CompGUILevelReward, levelRewardAssetCompElementGroup, levelRewardItemCount, titleText, toNextLevelDescText,
           toGoTierText, allRewardTakenStateGroup, toGoTierAnimator, compScrollSlider);
};
