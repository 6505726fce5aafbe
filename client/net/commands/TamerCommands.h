/*
 * Defines the messages for levelling up and equipping a tamer, with the executors that apply their
 * answers.
 */
#pragma once

#include "client/net/Records.h"

struct ReqTamerLevelUp : ReqCommonDragon {
    int32_t tamerId = 0, updateCount = 0;
    FIELDS(ReqTamerLevelUp, tamerId, updateCount);
};

struct ResTamerLevelUp : ResUpdateBasic {
    // Null leaves the stored level alone; the same goes for ingameBuff and the stored buff.
    std::optional<TamerInfo> tamerInfo;
    std::optional<InGameBuff> ingameBuff;
    FIELDS(ResTamerLevelUp, tamerInfo, ingameBuff);
};

void RequestExecutor_TamerLevelup(PlayerData& player, const ReqTamerLevelUp& request, const ResTamerLevelUp& answer);

struct ReqTamerEquip : ReqCommonDragon {
    int32_t tamerId = 0;
    FIELDS(ReqTamerEquip, tamerId);
};

/// The tamer comes in `user->gameInfo.equipTamer`.
struct ResTamerEquip : ResUpdateBasic {
    FIELDS(ResTamerEquip);
};

void RequestExecutor_TamerEquip(PlayerData& player, const ReqTamerEquip& request, const ResTamerEquip& answer);
