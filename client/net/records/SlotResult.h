#pragma once

#include "engine/base/Fields.h"

struct SlotReward {
    std::string rewardType, rewardId;
    int32_t rewardValue = 0;
    FIELDS(SlotReward, rewardType, rewardId, rewardValue);
};

/// The run of the slot machine that is still pending at the login.
struct SlotResult {
    int32_t tableId = 0, usingCount = 0;
    std::vector<SlotReward> rewards;
    std::vector<int32_t> slot;
    FIELDS(SlotResult, tableId, usingCount, rewards, slot);
};

struct RewardItem {
    std::string rewardType, rewardId;
    int64_t rewardValue = 0;
    FIELDS(RewardItem, rewardType, rewardId, rewardValue);
};
