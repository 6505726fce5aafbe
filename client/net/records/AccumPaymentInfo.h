/*
 * Plain records for the payment event: its full state with ranking, and the smaller one for a
 * reward. `FIELDS` names the members that are read from JSON, so a new member has to be added
 * there too.
 */
#pragma once

#include "client/net/records/RankerInfo.h"

/// The event that rewards the sum of a season's payments.
struct AccumPaymentInfoDto {
    int64_t eventId = 0;
    int32_t seasonId = 0;
    int64_t startTimeMsUtc = 0, endTimeMsUtc = 0, seasonStartTimeMsUtc = 0, seasonEndTimeMsUtc = 0;
    int64_t settlementTimeMsUtc = 0;
    int32_t myRank = 0, myScore = 0, point = 0, rewardedStep = 0;
    std::vector<RankerInfoDto> entries;
    std::vector<ProfileDto> profiles;
    int32_t code = 0;
    FIELDS(AccumPaymentInfoDto, eventId, seasonId, startTimeMsUtc, endTimeMsUtc, seasonStartTimeMsUtc,
           seasonEndTimeMsUtc, settlementTimeMsUtc, myRank, myScore, point, rewardedStep, entries, profiles, code);
};

// Shares `point` and `rewardedStep` with the full record, under the same names and types.
struct AccumPaymentRewardDto {
    int64_t eventId = 0;
    int32_t seasonId = 0, point = 0;
    int32_t rewardedStep = 0;  // the last that was taken
    FIELDS(AccumPaymentRewardDto, eventId, seasonId, point, rewardedStep);
};
