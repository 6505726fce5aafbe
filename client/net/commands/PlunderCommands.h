/*
 * Declares the messages for finding a target, attacking and raiding it, and reading the plunder
 * logs. An attack or raid request names the target by targetUid, and the answer returns the
 * rewards beside the common updates. Only the two log answers have executors here, since their
 * logs go into the player's store.
 */
#pragma once

#include "client/net/Limit.h"
#include "client/net/Records.h"
#include "client/net/records/NetDataPVPDeck.h"
#include "client/net/records/PlunderLog.h"
#include "engine/values/BigInt.h"

struct ReqUserInfo : ReqCommonDragon {
    /* The field has 64 bits, yet its declared range ends at INT32_MAX. It begins at -1, so a
       negative value is not ruled out altogether. */
    static constexpr Limit kLimits[] = {{"targetUid", -1, INT32_MAX}};
    int64_t targetUid = 0;
    FIELDS(ReqUserInfo, targetUid);
};

struct ResAttackTarget : ResBasic {
    std::optional<NetDataPVPDeck> targetUser;
    FIELDS(ResAttackTarget, targetUser);
};

struct ResRaidTarget : ResBasic {
    std::optional<NetDataUserBasic> targetUserInfo;
    /* A BigInt here, while ResRaidResult gives its totalGold in 64 bits; don't narrow this one to
       match. */
    BigInt totalGold;
    int32_t ticketCount = 0;
    FIELDS(ResRaidTarget, targetUserInfo, totalGold, ticketCount);
};

struct ReqDragonAttack : ReqCommonDragon {
    int64_t targetUid = 0;
    std::vector<std::string> evoSetId;
    bool isBot = false;
    std::string plunderId;
    bool isPerfect = false, revenge = false, isTutorial = false;
    FIELDS(ReqDragonAttack, targetUid, evoSetId, isBot, plunderId, isPerfect, revenge, isTutorial);
};

struct ResUserAttack : ResUpdateBasic {
    int32_t goldBouns = 0;
    int64_t goldReward = 0;
    int32_t ticketCnt = 0;
    /* A float, so compare it with a tolerance rather than for equality. */
    float multiPle = 0;
    int32_t gemBonus = 0;
    bool isPerfect = false;
    std::optional<ReasonDetail> reasonDetail;
    FIELDS(ResUserAttack, goldBouns, goldReward, ticketCnt, multiPle, gemBonus, isPerfect, reasonDetail);
};

enum class eRaidResultType { BoxA, BoxB, BoxC, BoxD, BoxE };
/* Lists the enumerators again by name, so a new box must be added both here and in the enum. */
NAMES(eRaidResultType, BoxA, BoxB, BoxC, BoxD, BoxE);

struct RaidBoxInfo {
    /* Empty for a box without an item; check it before use. */
    std::optional<ItemInfo> item;
    int32_t grade = 0, gemCnt = 0;
    FIELDS(RaidBoxInfo, item, grade, gemCnt);
};

struct ReqRaidResult : ReqCommonDragon {
    int64_t targetUid = 0;
    bool isBot = false;
    std::string plunderId;
    bool revenge = false;
    int32_t tutorialIdx = 0;
    FIELDS(ReqRaidResult, targetUid, isBot, plunderId, revenge, tutorialIdx);
};

struct ResRaidResult : ResUpdateBasic {
    int32_t ticketCnt = 0, goldBonus = 0;
    int64_t basicGold = 0, totalGold = 0;
    int32_t gemBonus = 0;
    bool hasEgg = false;
    std::vector<RaidBoxInfo> rewardItems;
    /* Kept apart from rewardItems, so code that walks that list does not meet the final box. */
    std::optional<RaidBoxInfo> finalReward;
    FIELDS(ResRaidResult, ticketCnt, goldBonus, basicGold, totalGold, gemBonus, hasEgg, rewardItems, finalReward);
};

struct ResPlunderInfo : ResUpdateBasic {
    /* An empty list and a missing one look the same here; the executor inserts nothing in either
       case. */
    std::vector<PlunderLog> plunderLogs;
    int64_t stolenMoney = 0;
    FIELDS(ResPlunderInfo, plunderLogs, stolenMoney);
};

void RequestExecutor_PlunderInfo(PlayerData& player, const ReqCommon& request, const ResPlunderInfo& answer);

struct ReqPlunder : ReqCommon {
    /* Declared limits for range: 0 and 366 are its ends, so 400 lies outside. */
    static constexpr Limit kLimits[] = {{"range", 0, 366}};
    std::string filter;
    int32_t range = 0;
    FIELDS(ReqPlunder, filter, range);
};

struct ResPlunderHistory : ResBasic {
    /* Optional, so that an empty history can be applied while a missing one leaves the stored logs
       as they are. */
    std::optional<std::vector<PlunderLog>> logList;
    FIELDS(ResPlunderHistory, logList);
};

void RequestExecutor_GetPlunderHistory(PlayerData& player, const ReqPlunder& request, const ResPlunderHistory& answer);
