#pragma once

#include "engine/base/Fields.h"
#include "engine/values/OrderedMap.h"

/// How far the player has come.
struct GameInfo {
    int64_t stageRewardTime = 0;
    int32_t equipTamer = 0;  // the one he wears
    int32_t starRoadPoint = 0, starRoadGetRewardLastIdx = 0, ancientRuinPoint = 0, ancientRuinGetRewardLastIdx = 0;
    int32_t dragonMasteryLevel = 0, dragonMasteryPoint = 0, tutorialIdx = 0, tutorialStep = 0, reviewCount = 0;
    std::string lastWorldId;
    int32_t luckySlotCnt = 0, activeSpeedUpTicketIdx = 0;
    int64_t speedUpFinishedTime = 0;
    OrderedMap<std::string, int32_t> clearStagesInfo;  // by world
    OrderedMap<std::string, int32_t> modeDeckInfo;     // the chosen deck, by mode
    std::vector<std::string> openContents;

    bool wasSent = false;  // else all of the above are only defaults
    void OnRead() { wasSent = true; }
    FIELDS(GameInfo, stageRewardTime, equipTamer, starRoadPoint, starRoadGetRewardLastIdx, ancientRuinPoint,
           ancientRuinGetRewardLastIdx, dragonMasteryLevel, dragonMasteryPoint, tutorialIdx, tutorialStep, reviewCount,
           lastWorldId, luckySlotCnt, activeSpeedUpTicketIdx, speedUpFinishedTime, clearStagesInfo, modeDeckInfo,
           openContents);
};

/// The player's account.
struct User {
    int64_t uid = 0;
    int64_t playerid = 0;  // at the publisher's platform
    std::string friendCode, nick;
    int64_t timestamp = 0, createTimeStamp = 0;
    int32_t serverTimeOffset = 0;  // minutes from UTC, of the server on which it was created
    int32_t seedOffset = 0;
    int64_t chatBlockedAt = 0;
    GameInfo gameInfo;
    FIELDS(User, uid, playerid, friendCode, nick, timestamp, createTimeStamp, serverTimeOffset, seedOffset,
           chatBlockedAt, gameInfo);
};

struct InGameBuff {
    OrderedMap<std::string, double> buffs;
    FIELDS(InGameBuff, buffs);
};

/// The state of the game's operation.
struct Service {
    bool reviewing = false, maintenance = false;
    FIELDS(Service, reviewing, maintenance);
};
