/*
 * Tracks which level and merge rewards are taken and works out which comes next. SetInitialData
 * and AddDataFromTable bring the two dictionaries into line with the tables; Contract_Data derives
 * the cached levels from them, so it has to run after the entries change. Merging adds points,
 * from which the merge level is counted anew.
 */
#include "client/data/player/account/SubPlayerData_Basic.h"

#include "client/data/player/goods/AssetCountable.h"
#include "client/data/tables/dragons/SubTable_CharCombineLevel.h"
#include "client/data/tables/dragons/SubTable_CharCombinePoint.h"
#include "client/data/tables/people/SubTable_GoddessLevel.h"

STORE(SubPlayerData_Basic);

namespace {

using Rewards = SubPlayerData_Basic::Rewards;

constexpr std::string_view kMixedMergeId = "dragon_common_09x10";  // whose points two different dragons give

// A level whose row has no reward is removed, or FirstUntaken could stop at a reward that can't be
// had.
void FollowTable(Rewards& rewards, int32_t level, bool hasReward) {
    if (hasReward) {
        rewards.Add(level, false);
    } else {
        rewards.Remove(level);
    }
}

std::optional<int32_t> FirstUntaken(const Rewards& rewards) {
    for (const auto& [level, isTaken] : rewards) {
        if (!isTaken) return level;
    }
    return std::nullopt;
}

int32_t LastLevel(const Rewards& rewards) { return rewards.empty() ? 0 : rewards.back().first; }

}  // namespace

void SubPlayerData_Basic::SetInitialData() {
    isTakeReward_Dic.clear();
    isCombineLevelTakeRewardDic.clear();
    AddDataFromTable(*playerData->table);
}

bool SubPlayerData_Basic::AddDataFromTable(const Table& table) {
    for (const auto& row : table.Get<SubTable_GoddessLevel>())
        FollowTable(isTakeReward_Dic, row.goddessLevel, !row.rewardRandomBoxId.empty());
    // This table may be absent, and then the merge rewards stay as they are.
    if (const auto* levels = table.Get_SubTable<SubTable_CharCombineLevel>()) {
        for (const auto& row : *levels)
            FollowTable(isCombineLevelTakeRewardDic, row.levelId, !row.rewardAssetId.empty());
    }
    return true;
}

void SubPlayerData_Basic::Contract_Data() {
    _currentRewardLevel = FirstUntaken(isTakeReward_Dic).value_or(kNoRewardLeft);
    _rewardMaxLevel = LastLevel(isTakeReward_Dic);
    combineRewardMaxLevel = LastLevel(isCombineLevelTakeRewardDic);
    // Once all are taken this falls back to the highest level, so
    // IsEnoughCombineLevelForTakeReward can still be true; IsAllCombineRewardTaken tells the two
    // cases apart.
    curCombineRewardLevel = FirstUntaken(isCombineLevelTakeRewardDic).value_or(combineRewardMaxLevel);
    RefreshCombineLevel();
}

// The level

int32_t SubPlayerData_Basic::Get_CharacterLimitLevel(CharacterType type, RarityId rarityId) const {
    return playerData->table->Get<SubTable_GoddessLevel>().Get_CharacterLimitLevel(_level, type, rarityId);
}

bool SubPlayerData_Basic::Apply_Confirm_TakeCurrentReward() {
    // Null when the current level has no entry, as with kNoRewardLeft, so nothing can be taken
    // then.
    bool* isTaken = isTakeReward_Dic.Find(_currentRewardLevel);
    if (_level < _currentRewardLevel || !isTaken) return false;
    *isTaken = true;

    const auto& levels = playerData->table->Get<SubTable_GoddessLevel>();
    // Skips levels without a reward and those already taken; a missing entry counts as taken. With
    // rewards at 2, 5 and 7, taking 5 passes 6 and stops at 7, and taking 7 ends at 8, one past
    // the maximum.
    while (_currentRewardLevel <= _rewardMaxLevel) {
        const auto* row = levels.Get_Item(++_currentRewardLevel);
        if (row && !row->rewardRandomBoxId.empty() && !isTakeReward_Dic.ValueOr(_currentRewardLevel, true)) break;
    }
    OnApplied_TakeLevelReward.Raise();
    return true;
}

void SubPlayerData_Basic::Cache_CurrentRewardLevel() {
    const auto levels = playerData->table->Get<SubTable_GoddessLevel>().Rows();
    const int32_t lastLevel = levels.empty() ? 0 : levels.back().goddessLevel;
    _currentRewardLevel = FirstUntaken(isTakeReward_Dic).value_or(lastLevel + 1);
}

// Merging

void SubPlayerData_Basic::Apply_AddCombinePoint(std::string_view characterId1, std::string_view characterId2) {
    const auto& points = playerData->table->Get<SubTable_CharCombinePoint>();
    if (const auto* row = points.Get_Item(characterId1 == characterId2 ? characterId1 : kMixedMergeId))
        charCombineExp += row->point;
    const int32_t before = combineLevel;
    // Raised once, even if the points lift him by several levels.
    if (RefreshCombineLevel() != before) OnCombineLevelUp.Raise();
}

int32_t SubPlayerData_Basic::RefreshCombineLevel() {
    combineLevel = 0;
    // Looks at all rows and keeps the highest level reached, so their order doesn't matter. If
    // levels 1, 2 and 3 need 5, 10 and 30 points, 12 points give 2, and 4 points give 0.
    for (const auto& row : playerData->table->Get<SubTable_CharCombineLevel>()) {
        if (charCombineExp >= row.needPoint) combineLevel = std::max(combineLevel, row.levelId);
    }
    return combineLevel;
}

bool SubPlayerData_Basic::IsAllCombineRewardTaken() const { return !FirstUntaken(isCombineLevelTakeRewardDic); }

AssetList SubPlayerData_Basic::GetCombineLevelRewardAssetList(int32_t level) const {
    const auto* row = playerData->table->Get<SubTable_CharCombineLevel>().Get_Item(level);
    auto reward = row ? AssetCountable::Create_Asset(row->rewardAssetId, row->rewardAssetCount, *playerData) : nullptr;
    return reward ? AssetList{std::move(reward)} : AssetList();
}
