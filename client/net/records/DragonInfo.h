#pragma once

#include "engine/base/Fields.h"

/// One of the player's dragons.
struct DragonInfo {
    std::string evoSetId;
    int32_t level = 0, evolution = 0, count = 0, wasAttackCount = 0, awaken = 0;
    bool isNew = false;
    std::vector<int32_t> skillLv;    // by slot
    std::vector<Flag> storyRewards;  // by chapter
    int64_t lastAttackerUid = 0;
    int32_t treasureLevel = 0, treasureUpgradeAddProbability = 0;
    FIELDS(DragonInfo, evoSetId, level, evolution, count, wasAttackCount, awaken, isNew, skillLv, storyRewards,
           lastAttackerUid, treasureLevel, treasureUpgradeAddProbability);
};

/// A dragon that was just obtained.
struct DragonGachaResult {
    std::string evoSetId;
    int32_t count = 0;
    bool isNew = false;
    bool isEnter = false;  // it enters the battle field
    FIELDS(DragonGachaResult, evoSetId, count, isNew, isEnter);
};

/// A merge on the battle field.
struct CombineInfo {
    std::string evoSetId;
    int32_t count = 0;
    bool isLucky = false;
    FIELDS(CombineInfo, evoSetId, count, isLucky);
};

struct DragonEggInfo {
    std::string id, uid;
    int64_t orgMasterId = 0;  // who owned it first
    std::string tableId;
    int32_t count = 0;
    int64_t createTime = 0, protectionTime = 0, completeTime = 0;
    FIELDS(DragonEggInfo, id, uid, orgMasterId, tableId, count, createTime, protectionTime, completeTime);
};

struct TamerInfo {
    int32_t tamerId = 0, level = 0;
    FIELDS(TamerInfo, tamerId, level);
};
