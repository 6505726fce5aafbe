/*
 * Gathers results of campaign stages in plain structs without methods, for repeats while away,
 * rushes over cleared stages and rushes forward. Each keeps a range of stages with counters beside
 * lists of what was given. All numbers start at zero, so an unfilled result reads as nothing
 * gained.
 */
#pragma once

#include "client/data/player/actions/ActionLog.h"
#include "client/data/player/goods/Asset.h"

// What many stages of the campaign have given at once.

struct OfflineRepeatRewardInfo {
    std::string assetId;
    int64_t prevAssetCount = 0, appliedAssetCount = 0;
};

/// Stages that were repeated while the player was away.
struct Campaign_OfflineReward_RepeatResultInfo {
    bool getOfflineReward = false;
    int32_t clearedStageIndexStart = 0, clearedStageIndexEnd = 0, repeatChapterNum = 0, clearedStageCount = 0;
    std::vector<OfflineRepeatRewardInfo> offlineRepeatRewardInfoList;
    int64_t realElapseTimeSec = 0, trimElapseTimeSec = 0;
    // Each key has two numbers that are told apart only by their place in the pair.
    OrderedMap<std::string, std::pair<int32_t, int32_t>> stackPointChangeInfoDic;
    // The size is fixed, with valid indexes from 0 to 10, and the empty braces set all eleven to
    // zero.
    std::array<int32_t, 11> actualAddedDragonCount = {};
    bool isFlatRate = false, appliedOfflineAutoPlay = false;
};

struct DataStageReward {
    int32_t stageIndex = 0;
    // An AssetList holds shared pointers, so a copied reward points to the same assets, and a
    // change to one shows in both.
    AssetList clearRewardAssetList, addedAssetList;
};

/// A rush through stages that were cleared before.
struct DataRepeatRushResult {
    std::vector<DataStageReward> dataStageRewardList;
    int32_t startStageIndex = 0, baseRepeatStageCount = 0, bonusStageCount = 0, bonusStageMaxCount = 0;
    int32_t finalSuccessStageIndex = 0, repeatMinStageIndex = 0, repeatMaxStageIndex = 0, repeatChapterIndex = 0;
    float roundCount = 0;
};

struct StageRewardResultInfo {
    int32_t stageIndex = 0;
    int64_t assetMoneyCount = 0, assetMoneyBonusCount = 0, assetMoneySpecialCount = 0;
    // Plain counts by id, so a copy of this struct stands on its own.
    OrderedMap<std::string, int64_t> clearRewardAssetInfoDic, addedAssetInfoDic;
};

/// A rush forward.
struct RushInfo {
    std::vector<StageRewardResultInfo> stageRewardResultInfo_List;
    int32_t startStageIndex = 0, clearedStageCount = 0, passStageCount = 0, bonusStageCount = 0, bonusStageMaxCount = 0;
    int32_t finalSuccessStageIndex = 0;
    OrderedMap<std::string, int64_t> randomBoxAssetDic;
    bool isNowMaxStage = false;
};

// Repeats the counters of RushInfo without its rewards, and adds the world. A new counter has to
// be put in both.
struct RushLog : ActionLog {
    std::string worldId;
    int32_t startStageIndex = 0, clearedStageCount = 0, passStageCount = 0, bonusStageCount = 0, bonusStageMaxCount = 0;
    int32_t finalSuccessStageIndex = 0;
};
