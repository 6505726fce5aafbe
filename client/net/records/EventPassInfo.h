#pragma once

#include "engine/base/Fields.h"
#include "engine/base/Names.h"

/// Of a QuestInfo.
enum class eRewardStateType { NotAvailable, NotCompleted, Completed, Received };
NAMES(eRewardStateType, NotAvailable, NotCompleted, Completed, Received);

/// A mission of a pass.
struct QuestInfo {
    int32_t qid = 0, questType = 0, currCount = 0, rewardStatus = 0;
    FIELDS(QuestInfo, qid, questType, currCount, rewardStatus);
};

/// The red dots of one pass.
struct MultiEventPassRedDotInfoDto {
    bool mission = false, pass = false, normalPass = false, premiumPass1 = false, premiumPass2 = false, any = false;
    FIELDS(MultiEventPassRedDotInfoDto, mission, pass, normalPass, premiumPass1, premiumPass2, any);
};

/// The red dots of all passes: the ids of those that have one.
struct MultiEventPassRedDotInfoDtoEx {
    std::vector<int64_t> mission, normalPass, premiumPass1, premiumPass2;
    FIELDS(MultiEventPassRedDotInfoDtoEx, mission, normalPass, premiumPass1, premiumPass2);
};

struct MultiEventPassListItemDto {
    int64_t id = 0;
    int32_t group = 0, missionType = 0;
    int64_t startTime = 0, endTime = 0, productIdPass1 = 0, productIdPass2 = 0;
    MultiEventPassRedDotInfoDto redDot;
    FIELDS(MultiEventPassListItemDto, id, group, missionType, startTime, endTime, productIdPass1, productIdPass2,
           redDot);
};

/// What the player has reached in one pass.
struct MultiEventPassDetailDto {
    MultiEventPassListItemDto passInfo;
    std::vector<int32_t> normalPass, premiumPass_1, premiumPass_2;  // the state of each step's reward
    int64_t point = 0;
    bool isPremium_1 = false, isPremium_2 = false;
    std::vector<QuestInfo> daily;
    std::optional<MultiEventPassRedDotInfoDto> redDot;
    FIELDS(MultiEventPassDetailDto, passInfo, normalPass, premiumPass_1, premiumPass_2, point, isPremium_1, isPremium_2,
           daily, redDot);
};
