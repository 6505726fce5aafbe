/*
 * Records for a player's stage progress, assets, eggs, dragons and decks. The requests name a
 * player or a deck and say what is wanted, often through an action enum, and the responses carry
 * an outcome beside the data. Enum members start at their first enumerator, so the order of each
 * enum decides what an untouched record says. NAMES repeats the enumerators of each enum, so a new
 * one has to be added in both places.
 */
#pragma once

#include "client/data/player/dragons/SubPlayerData_DragonEgg.h"
#include "client/net/records/DeckInfo.h"
#include "client/net/records/PlunderLog.h"
#include "engine/values/OrderedMap.h"

struct UserInfo {
    int32_t starLoadGauge = 0, starRoadRewadCompleteIdx = 0;
    int64_t stageRewardTime = 0;
    int32_t equipTamer = 0;
    // Both maps go from a string key to a 32-bit number and share one declaration, so changing the
    // type changes both.
    OrderedMap<std::string, int32_t> modeDeckInfo, clearStagesInfo;
    FIELDS(UserInfo, starLoadGauge, starRoadRewadCompleteIdx, stageRewardTime, equipTamer, modeDeckInfo,
           clearStagesInfo);
};

struct ModeClearInfo {
    std::string modeName;
    int32_t clearStage = 0;
    FIELDS(ModeClearInfo, modeName, clearStage);
};

// Assets

struct GetPlayerAssetRequest {
    int64_t targetUid = 0;
    FIELDS(GetPlayerAssetRequest, targetUid);
};

enum class GetPlayerAssetResponseType { Success, Fail_InvalidRequest, Fail_NotEnoughAsset, Fail_Unknown };
NAMES(GetPlayerAssetResponseType, Success, Fail_InvalidRequest, Fail_NotEnoughAsset, Fail_Unknown);

struct GetPlayerAssetResponse {
    // Starts as Success, the first enumerator, so a failure has to be set explicitly.
    GetPlayerAssetResponseType getPlayerAssetResponseType = {};
    int64_t targetUid = 0;
    std::string errorMessage;
    OrderedMap<std::string, int64_t> assetValues;
    FIELDS(GetPlayerAssetResponse, getPlayerAssetResponseType, targetUid, errorMessage, assetValues);
};

// Add comes first and is therefore the default, which makes an untouched AssetUpdate an Add of 0.
// Putting Set first would turn the same untouched record into a Set to 0.
enum class AssetUpdateType { Add, Subtract, Set };
NAMES(AssetUpdateType, Add, Subtract, Set);

struct AssetUpdate {
    AssetUpdateType updateType = {};
    int64_t amount = 0;
    FIELDS(AssetUpdate, updateType, amount);
};

struct UpdatePlayerAssetRequest {
    int64_t targetUid = 0;
    std::string assetType, assetUpdateReason;
    // All four travel with each request, whether they are meant to change or not. To raise gold by
    // 50, set gold to Add and 50 and leave the other three as they are.
    AssetUpdate gold, shield, slotCount, slotTime;
    FIELDS(UpdatePlayerAssetRequest, targetUid, assetType, assetUpdateReason, gold, shield, slotCount, slotTime);
};

// Has the same four names as GetPlayerAssetResponseType but is a separate type, and an enum class
// does not convert to another without a cast.
enum class UpdatePlayerAssetResponseType { Success, Fail_InvalidRequest, Fail_NotEnoughAsset, Fail_Unknown };
NAMES(UpdatePlayerAssetResponseType, Success, Fail_InvalidRequest, Fail_NotEnoughAsset, Fail_Unknown);

struct UpdatePlayerAssetResponse {
    UpdatePlayerAssetResponseType updatePlayerAssetResponseType = {};
    int64_t targetUid = 0;
    std::string errorMessage;
    OrderedMap<std::string, int64_t> assetValues;
    FIELDS(UpdatePlayerAssetResponse, updatePlayerAssetResponseType, targetUid, errorMessage, assetValues);
};

// Eggs

enum class DragonEggActionType { Get, Add, Modify };
NAMES(DragonEggActionType, Get, Add, Modify);

struct GetPlayerDragonEggRequest {
    int64_t playerUid = 0;
    // Starts as Get, so an Add or a Modify must be chosen on purpose.
    DragonEggActionType actionType = {};
    std::string eggId;
    // Empty unless an egg is supplied, which lets a request without one differ from a request with
    // a default egg.
    std::optional<DataDragonEgg> eggToUpdate;
    FIELDS(GetPlayerDragonEggRequest, playerUid, actionType, eggId, eggToUpdate);
};

struct GetPlayerDragonEggResponse {
    std::vector<DataDragonEgg> eggList;
    // Starts false, the opposite of the asset responses above, so here it is the success that has
    // to be set.
    bool success = false;
    std::string message;
    FIELDS(GetPlayerDragonEggResponse, eggList, success, message);
};

// Dragons and decks

enum class DragonRequestAction { GetAll, Get, Update, Delete, Attack, Recovery };
NAMES(DragonRequestAction, GetAll, Get, Update, Delete, Attack, Recovery);

// Wraps a single id in a struct, so updateList is a list of records and not of bare strings.
struct DragonStatusInfoUpdate {
    std::string characterId;
    FIELDS(DragonStatusInfoUpdate, characterId);
};

struct UpdatePlayerDragonRequest {
    int32_t stageIdx = 0;
    int64_t targetUid = 0;
    // Starts as GetAll, the first enumerator, so a request with no action chosen does not become
    // an Update or a Delete.
    DragonRequestAction action = {};
    int64_t recoveryCost = 0;
    std::string dragonId;
    std::vector<DragonStatusInfoUpdate> updateList;
    // Held by value, so a log is present whatever the action; a default one does not show that a
    // plunder took place.
    PlunderLog plunderLog;
    FIELDS(UpdatePlayerDragonRequest, stageIdx, targetUid, action, recoveryCost, dragonId, updateList, plunderLog);
};

struct UpdatePlayerDeckRequest {
    std::string teamPresetId;
    // The deck's position is called deckIndex here but index in UpdatePlayerDeckNameRequest, so
    // code that goes by field name cannot treat the two alike.
    int32_t deckIndex = 0;
    std::vector<DeckSetting> deckSettingList;
    FIELDS(UpdatePlayerDeckRequest, teamPresetId, deckIndex, deckSettingList);
};

struct UpdatePlayerDeckNameRequest {
    std::string teamPresetId;
    int32_t index = 0;
    std::string deckName;
    FIELDS(UpdatePlayerDeckNameRequest, teamPresetId, index, deckName);
};
