/*
 * Declares the AccumPayment requests, their answers and the executors that bring those answers
 * into the player's data. The executors take the request as a plain ReqCommon, so the answer's
 * type alone selects the overload.
 */
#pragma once

#include "client/net/Records.h"
#include "client/net/records/AccumPaymentInfo.h"

struct ReqAccumpaymentInfo : ReqCommon {
    FIELDS(ReqAccumpaymentInfo);
};

struct ResAccumpaymentInfo : ResUpdateBasic {
    /* None isn't the same as an empty record, and the executor passes that difference on. */
    std::optional<AccumPaymentInfoDto> accumPaymentEventInfo;
    FIELDS(ResAccumpaymentInfo, accumPaymentEventInfo);
};

struct ReqAccumpaymentReward : ReqCommon {
    int64_t eventId = 0, seasonId = 0;
    FIELDS(ReqAccumpaymentReward, eventId, seasonId);
};

struct ResAccumpaymentReward : ResUpdateBasic {
    std::optional<AccumPaymentRewardDto> accumPaymentReward;
    FIELDS(ResAccumpaymentReward, accumPaymentReward);
};

void RequestExecutor_AccumPayment(PlayerData& player, const ReqCommon& request, const ResAccumpaymentInfo& answer);
void RequestExecutor_AccumPayment(PlayerData& player, const ReqCommon& request, const ResAccumpaymentReward& answer);
