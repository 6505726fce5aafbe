/*
 * Answers questions about a slot run's reels and rewards, and copies its ticket and gauge values
 * into the player's game info.
 */
#include "client/net/commands/SlotCommands.h"

#include <algorithm>

#include "client/data/player/account/SubPlayerData_GameInfo.h"

int32_t ResRunSlot::GetSlotResultCnt(int32_t item) const { return int32_t(std::ranges::count(results, item)); }

bool ResRunSlot::IsHaveReward(std::string_view type) const {
    return std::ranges::find(rewards, type, &SlotReward::rewardType) != rewards.end();
}

// Two rewards of the asked type worth 5 and 10 give 15; a type that is absent gives 0.
int32_t ResRunSlot::GetRewardCount(std::string_view type) const {
    int32_t sum = 0;
    for (const SlotReward& reward : rewards) {
        if (reward.rewardType == type) sum += reward.rewardValue;
    }
    return sum;
}

void RequestExecutor_RunSlot(PlayerData& player, const ReqRunSlot&, const ResRunSlot& answer) {
    player.Get<SubPlayerData_GameInfo>().SetLuckyChanceEventInfo(answer.luckyChangeTicket,
                                                                 answer.luckyChangeTicketGauge);
}
