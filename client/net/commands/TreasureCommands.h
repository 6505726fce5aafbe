/*
 * Holds the messages for summoning and upgrading dragon treasures. A summon answers with a list of
 * results, each with its own reward items, while an upgrade answers with at most one result.
 */
#pragma once

#include "client/net/Records.h"

struct ReqDragonTreasureSummon : ReqCommon {
    int32_t groupIndex = 0, ticketItemId = 0, multiple = 0;
    FIELDS(ReqDragonTreasureSummon, groupIndex, ticketItemId, multiple);
};

struct DragonTreasureSummonResultDto {
    int32_t groupIndex = 0, rowId = 0;
    std::string dragonId;
    std::vector<ItemInfo> rewardItems;
    FIELDS(DragonTreasureSummonResultDto, groupIndex, rowId, dragonId, rewardItems);
};

struct ResDragonTreasureSummon : ResUpdateBasic {
    /* Each entry names its group and row, so results can be told apart without relying on their
       order. */
    std::vector<DragonTreasureSummonResultDto> summonResults;
    FIELDS(ResDragonTreasureSummon, summonResults);
};

struct ReqDragonTreasureUpgrade : ReqCommonDragon {
    std::string evoSetId;
    FIELDS(ReqDragonTreasureUpgrade, evoSetId);
};

struct DragonTreasureUpgradeResultDto {
    std::string evoSetId;
    bool isSuccess = false;
    int32_t step = 0, treasureLevel = 0, usedProbability = 0, addProbability = 0;
    FIELDS(DragonTreasureUpgradeResultDto, evoSetId, isSuccess, step, treasureLevel, usedProbability, addProbability);
};

struct ResDragonTreasureUpgrade : ResUpdateBasic {
    /* Null when the answer brings no result. That differs from a result whose isSuccess is false,
       so test for null first. */
    std::optional<DragonTreasureUpgradeResultDto> dragonTreasureUpgrade;
    FIELDS(ResDragonTreasureUpgrade, dragonTreasureUpgrade);
};
