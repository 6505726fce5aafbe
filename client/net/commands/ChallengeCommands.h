/*
 * Holds the messages of two small games, the dragon challenge and the hammer duel. The data
 * members of a struct are repeated in its FIELDS line, so a new member belongs in both places.
 * State comes as an optional record inside an answer, except for a round of the duel, whose
 * outcome arrives as text and needs a second parse.
 */
#pragma once

#include "client/net/Records.h"

// The dragon challenge

struct DragonChallengeInfo {
    int64_t bullet = 0, currProgress = 0, currStep = 0, maxStep = 0;
    std::vector<int64_t> rewards;
    FIELDS(DragonChallengeInfo, bullet, currProgress, currStep, maxStep, rewards);
};

struct ReqDragonChallengeAttack : ReqCommon {
    int64_t lv = 0;
    bool isCash = false;
    FIELDS(ReqDragonChallengeAttack, lv, isCash);
};

struct ReqDragonChallengeGetReward : ReqCommon {
    int64_t lv = 0;
    FIELDS(ReqDragonChallengeGetReward, lv);
};

struct ResDragonChallenge : ResUpdateBasic {
    // None differs from a challenge whose counters are all zero, so test it before reading them.
    std::optional<DragonChallengeInfo> dragonChallenge;
    std::vector<ItemInfo> rewardAssets;
    FIELDS(ResDragonChallenge, dragonChallenge, rewardAssets);
};

// The hammer duel

struct TamerBattleInfo {
    int32_t winCount = 0, loseCount = 0;
    FIELDS(TamerBattleInfo, winCount, loseCount);
};

struct ResTamerBattleInfo : ResUpdateBasic {
    std::optional<TamerBattleInfo> gameInfo;
    int32_t todayWin = 0;
    FIELDS(ResTamerBattleInfo, gameInfo, todayWin);
};

struct ReqTamerBattleAction : ReqCommon {
    int32_t type = 0;
    std::string matchId;
    int64_t targetUid = 0;
    FIELDS(ReqTamerBattleAction, type, matchId, targetUid);
};

/// The outcome of one round.
struct TamerBattleActionInfo {
    // Neither side is marked as the player's own: compare p1Uid and p2Uid with his uid before
    // reading hits, energy or results.
    int32_t p1ResultType = 0, p2ResultType = 0, resultAction = 0;
    int64_t p1Uid = 0;
    int32_t p1Action = 0, p1Hp = 0, p1Energy = 0;
    int64_t p2Uid = 0;
    int32_t p2Action = 0, p2Hp = 0, p2Energy = 0, p1WinCount = 0, p1LoseCount = 0, p2WinCount = 0, p2LoseCount = 0;
    int32_t rewardId = 0, rewardValue = 0;
    FIELDS(TamerBattleActionInfo, p1ResultType, p2ResultType, resultAction, p1Uid, p1Action, p1Hp, p1Energy, p2Uid,
           p2Action, p2Hp, p2Energy, p1WinCount, p1LoseCount, p2WinCount, p2LoseCount, rewardId, rewardValue);
};

struct ResTamerBattleAction : ResBasic {
    std::string result;  // a TamerBattleActionInfo as JSON
    FIELDS(ResTamerBattleAction, result);
};
