/*
 * Shows how far the player's summons have come and lets him take the rewards of the levels in
 * turn. Two numbers matter: the level that his summon count reaches, and the last level whose
 * reward he took. UpdateLevel draws both, and OnReward asks for the next reward, notes it in the
 * player's data and draws again.
 */
#include "client/ui/runes/CompGUIRuneSummonGauge.h"

#include "client/DOduradira/JPlayerDataManager.h"
#include "client/DOduradira/SharedWithServer/Define/StringId/interface_general.h"
#include "client/DOduradira/SharedWithServer/Define/StringId/interface_messages.h"
#include "client/data/player/dragons/SubPlayerData_RuneInfo.h"
#include "client/net/PacketEnum.h"
#include "client/net/commands/RuneCommands.h"
#include "client/ui/framework/CompGUIWindowManager.h"
#include "client/ui/framework/Screen.h"
#include "client/ui/views/CompGUI_Item.h"

COMPONENT(CompGUIRuneSummonGauge);

void CompGUIRuneSummonGauge::Set(std::vector<const SubTableItem_RuneSummonLevel*> levels) {
    _levels = std::move(levels);
}

void CompGUIRuneSummonGauge::UpdateLevel(int64_t summonCount) {
    if (_levels.empty()) return ShowNoLevel();
    UpdateRewardItem();
    const int32_t reached = SummonLevelAt(_levels, summonCount);
    ShowLevel(reached + 1, LevelPlace::Of(_levels, &SubTableItem_RuneSummonLevel::needCount, summonCount));
    // With level 3 reached and the reward of level 1 taken, two are waiting and the state is
    // RewardAvailable; at 3 and 3 it is Normal.
    Apply(stateGroup, reached > MyRunes().SummonRewardLevel() ? "RewardAvailable" : "Normal");
}

std::vector<ItemInfo> CompGUIRuneSummonGauge::RewardOf(int32_t levelId) const {
    // The search stops at the last row even if no level matches, so an id past the end gives the
    // last level's reward. The levels mustn't be empty.
    size_t row = 0;
    while (row + 1 < _levels.size() && SummonLevelOf(_levels, row) != levelId) ++row;
    const SubTableItem_RuneSummonLevel& level = *_levels[row];
    if (level.rewardAssetItemId < 1 || level.rewardAssetItemCount < 1) return {};
    return {{level.rewardAssetItemId, level.rewardAssetItemCount}};
}

void CompGUIRuneSummonGauge::UpdateRewardItem() const {
    const int32_t taken = MyRunes().SummonRewardLevel();
    const std::vector<ItemInfo> reward = RewardOf(taken + 1);
    // The comparison with the last level is needed because of that: if 10 is the last and taken,
    // RewardOf(11) would still give the reward of 10.
    const bool isLeft = taken < SummonLevelOf(_levels, _levels.size() - 1) && !reward.empty();
    Show(rewardItem, isLeft);
    if (isLeft && rewardItem) rewardItem->Set(reward.front(), {.showX = true});
}

Routine CompGUIRuneSummonGauge::OnReward() {
    if (_levels.empty()) co_return;
    const int32_t next = MyRunes().SummonRewardLevel() + 1;
    // Checked before asking, so that a level not yet reached costs no request.
    if (SummonLevelAt(_levels, MyRunes().SummonCount()) < next) {
        Toast(Text(StringId::Str_ToastMsg_CannotGetRuneSummonLevelReward));
        co_return;
    }
    if (!co_await Ask<PacketEnum::RuneSummonLevelReward>({.summonLevel = next})) co_return;
    // The answer doesn't tell it.
    RuneSummonInfoDto summons = MyRunes().RuneInfo().runeSummonInfo.value_or(RuneSummonInfoDto());
    summons.runeIdAndCountList.clear();
    // Keeps the higher of the two, so the level can't fall if the player's data moved on during
    // the wait.
    summons.summonRewardLevel = std::max(summons.summonRewardLevel, next);
    // Has to come before UpdateLevel, which reads the level taken from the player's data.
    ChangePlayerData().Get<SubPlayerData_RuneInfo>().Apply_SummonInfo(summons);
    UpdateLevel(summons.summonCount);
    CompGUIWindowManager::PopGetReward(
        {.title = Text(StringId::Str_Word_GetReward), .rewards = RewardOf(next), .lifeTime = 15});
    OnRewardClaimed.Raise();
}
