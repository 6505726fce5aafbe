/*
 * Carries what the client sends and receives for player actions. ActionRequestInfo holds a whole
 * list of actions that were run, while the structs derived from RequestBasic each describe a
 * single one by a few ids and numbers. ResponseBasic gathers dragons, eggs, user and asset values
 * beside one result. Nothing here checks or applies the data.
 */
#pragma once

#include "client/data/player/PlayerData.h"
#include "client/data/player/actions/ActionItem.h"
#include "client/net/records/AssetInfo.h"
#include "client/net/records/DragonBattleInfo.h"
#include "client/net/records/DragonInfo.h"
#include "client/net/records/User.h"
#include "engine/values/OrderedMap.h"

/// The base of the requests for a single action.
struct RequestBasic {
    FIELDS(RequestBasic);
};

/// The actions that the client has run, and the data that they should lead to.
struct ActionRequestInfo {
    bool requestServerAction = false;
    ActionList actionItemList;  // only what all actions share travels, so one that is read can't be run
    // Null until somebody sets it, unlike the two texts, which start empty.
    std::shared_ptr<PlayerData> playerData_for_Test;
    std::string playerDataXml_for_Test, playerDataXml_for_Test_Indent;
    FIELDS(ActionRequestInfo, requestServerAction, actionItemList, playerData_for_Test, playerDataXml_for_Test,
           playerDataXml_for_Test_Indent);
};

enum class eResult { None, Success, Error };
NAMES(eResult, None, Success, Error);

struct DragonStatusInfo {
    std::string characterId;
    int32_t count = 0;
    // Wider than count: a total above 2,147,483,647 fits here but not there.
    int64_t totalAddedCount = 0;
    bool isNew = false, isDeleted = false;
    FIELDS(DragonStatusInfo, characterId, count, totalAddedCount, isNew, isDeleted);
};

struct ResponseBasic {
    std::vector<DragonStatusInfo> dragonList;
    std::vector<DragonEvolutionInfo> evolutionList;
    std::vector<DragonEggInfo> dragonEggList;
    User userInfo;
    // Starts as None, so read it before the lists; an unfilled response has empty lists as well.
    eResult result = {};
    std::string errorParam;
    OrderedMap<std::string, int64_t> assetValues;
    // Energy has a map of its own because its value is a record, not a single number as in
    // assetValues. A key found in one map says nothing about the other.
    OrderedMap<std::string, AssetEnergyInfo> assetEnergyValues;
    FIELDS(ResponseBasic, dragonList, evolutionList, dragonEggList, userInfo, result, errorParam, assetValues,
           assetEnergyValues);
};

struct CombineDragonRequest : RequestBasic {
    FIELDS(CombineDragonRequest);
};

struct DragonLevelupRequest : RequestBasic {
    std::string dragon_id;
    // Left alone this is 0 tries, not 1, so the sender has to set it even for a single step.
    int32_t tryCount = 0;
    FIELDS(DragonLevelupRequest, dragon_id, tryCount);
};

struct TamerLevelUpRequest : RequestBasic {
    // Tamers are known by number, dragons by text, so the two ids can't be swapped by mistake
    // without a compile error.
    int32_t id = 0, tryCount = 0;
    FIELDS(TamerLevelUpRequest, id, tryCount);
};

struct TamerEquipRequest : RequestBasic {
    int32_t id = 0;
    FIELDS(TamerEquipRequest, id);
};

struct DragonSkillLevelUpRequest : RequestBasic {
    std::string dragon_id;
    // An index that was never set can't be told from one set to 0.
    int32_t index = 0, tryCount = 0;
    FIELDS(DragonSkillLevelUpRequest, dragon_id, index, tryCount);
};

struct DragonEvolutionRequest : RequestBasic {
    std::string dragon_id;
    FIELDS(DragonEvolutionRequest, dragon_id);
};

struct DragonEggOpenRequest : RequestBasic {
    std::string eggUid;
    FIELDS(DragonEggOpenRequest, eggUid);
};

struct DragonGetRewardRequest : RequestBasic {
    std::string evoSetId;
    FIELDS(DragonGetRewardRequest, evoSetId);
};

struct StageRewardGetRequest : RequestBasic {
    int32_t stageIdx = 0;
    FIELDS(StageRewardGetRequest, stageIdx);
};

struct StageBeginRequest : RequestBasic {
    std::string mode;
    int32_t index = 0;
    FIELDS(StageBeginRequest, mode, index);
};

struct StageResultRequest : RequestBasic {
    std::string mode;
    // Mode and index are sent again as in StageBeginRequest, since the result holds no other link
    // to the stage that was begun.
    int32_t index = 0;
    bool isSuccess = false;
    // Bare numbers without names, so sender and reader must agree on their order.
    std::vector<int64_t> params;
    FIELDS(StageResultRequest, mode, index, isSuccess, params);
};

struct GameCheatRequest : RequestBasic {
    std::string tag, id;
    int64_t value = 0;
    FIELDS(GameCheatRequest, tag, id, value);
};

struct GetSlotGachaResultRequest : RequestBasic {
    int64_t targetUid = 0;
    // These three are of one type and stand side by side, so an initializer by position compiles
    // even with seed and count swapped.
    int32_t stageIdx = 0, randomSeed = 0, count = 0;
    FIELDS(GetSlotGachaResultRequest, targetUid, stageIdx, randomSeed, count);
};

struct GetRankingRequest : RequestBasic {
    std::string mode;
    FIELDS(GetRankingRequest, mode);
};
