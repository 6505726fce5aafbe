/*
 * Holds the request and the answer of one slot run, with queries that scan the answer's reels and
 * rewards on each call.
 */
#pragma once

#include "client/net/Records.h"
#include "client/net/records/SlotResult.h"

struct ReqRunSlot : ReqCommonDragon {
    static constexpr int32_t kTimeOut = kNoTimeOut;
    int32_t ticketIdx = 0, tutorialIdx = 0;
    bool usingLuckySlotChance = false;
    FIELDS(ReqRunSlot, ticketIdx, tutorialIdx, usingLuckySlotChance);
};

struct ResRunSlot : ResUpdateBasic {
    int32_t tableId = 0;
    std::vector<int32_t> results;  // what each reel shows
    std::vector<SlotReward> rewards;
    int32_t usingTicketCount = 0;
    OrderedMap<std::string, int32_t> awakenStoneHistory;
    // RequestExecutor_RunSlot passes both on without a check, so zeros are applied too.
    int32_t luckyChangeTicket = 0, luckyChangeTicketGauge = 0;

    /// How many reels show it.
    int32_t GetSlotResultCnt(int32_t item) const;
    // Asks only whether a reward of exactly this type is listed. One with value 0 still counts, so
    // this can be true while GetRewardCount gives 0.
    bool IsHaveReward(std::string_view type) const;
    /// The sum of their values.
    int32_t GetRewardCount(std::string_view type) const;

    FIELDS(ResRunSlot, tableId, results, rewards, usingTicketCount, awakenStoneHistory, luckyChangeTicket,
           luckyChangeTicketGauge);
};

void RequestExecutor_RunSlot(PlayerData& player, const ReqRunSlot& request, const ResRunSlot& answer);
