#pragma once

#include "client/DOduradira/SharedWithServer/Define/DragonTypes.h"
#include "client/data/player/PlayerData.h"
#include "client/data/player/SortedSerializableDictionary.h"
#include "client/data/player/goods/Asset.h"

/// The player's level and his experience in merging, each with the rewards that he has taken.
class SubPlayerData_Basic : public SubPlayerData {
public:
    /// For each level with a reward, in the table's order, whether it is taken.
    using Rewards = SortedSerializableDictionary<int32_t, bool>;
    static constexpr int32_t kNoRewardLeft = INT32_MAX;

    void SetInitialData() override;
    void Contract_Data() override;
    bool AddDataFromTable(const Table& table) override;

    // The level, which stays 1

    int32_t Level() const { return _level; }
    int32_t ChallengeGrade() const { return _challengeGrade; }
    /// How far such a dragon may grow.
    int32_t Get_CharacterLimitLevel(CharacterType type, RarityId rarityId) const;

    /// The lowest level whose reward is not taken, and the highest that has one.
    int32_t CurrentRewardLevel() const { return _currentRewardLevel; }
    int32_t RewardMaxLevel() const { return _rewardMaxLevel; }
    bool IsTakedAllReward() const { return _level < _currentRewardLevel; }
    bool IsEnoughGoddessLevelForTakeReward() const { return _level >= _currentRewardLevel; }
    /// A level's reward is a box, so there are no assets to list.
    AssetList Get_RewardAsset_List(int32_t /*level*/) const { return {}; }
    /// False, and nothing is changed, before its level is reached.
    bool Apply_Confirm_TakeCurrentReward();
    /// When all are taken, it becomes the level after the table's last.
    void Cache_CurrentRewardLevel();

    // Neither the grade nor the red dots of the rewards have a rule; a login asks for the latter all the same.
    bool Apply_Refresh_ChallengeGrade() { return false; }
    void Apply_Refresh_LevelRewardNoti() {}
    void ApplyRefreshCombineLevelRewardNoti() {}

    // Merging

    void Apply_AddCombinePoint(std::string_view characterId1, std::string_view characterId2);
    int32_t RefreshCombineLevel();
    bool IsAllCombineRewardTaken() const;
    bool IsEnoughCombineLevelForTakeReward() const { return combineLevel >= curCombineRewardLevel; }
    AssetList GetCombineLevelRewardAssetList(int32_t level) const;

    Rewards isTakeReward_Dic, isCombineLevelTakeRewardDic;
    bool usedRecommandReview = false;
    int64_t charCombineExp = 0;
    int32_t combineLevel = 0;
    int32_t curCombineRewardLevel = 0;  // the lowest that is not taken, else the highest
    int32_t combineRewardMaxLevel = 0;
    Event<> OnApplied_Level, OnApplied_ChallengeGrade, OnApplied_TakeLevelReward, OnCombineLevelUp;

private:
    int32_t _level = 1, _challengeGrade = 1;
    int32_t _currentRewardLevel = 0, _rewardMaxLevel = 0;
    FIELDS(SubPlayerData_Basic, _level, _challengeGrade, isTakeReward_Dic, isCombineLevelTakeRewardDic,
           usedRecommandReview, charCombineExp, combineLevel);
};
