/*
 * Describes the special pass as plain rows of data: the group with its ticket and point assets,
 * the rewards with the points they belong to, and the point entries with their lists of rewards.
 * The rows refer to other data by text ids alone, and counts are 0 unless set.
 */
#pragma once

#include <string>
#include <vector>

#include "engine/base/Fields.h"

struct SpecialPassGroupConfig {
    std::string pointGroupId, contentUnlockId, eventManagerId, ticketAssetId;
    int32_t ticketAssetCount = 0;
    std::string pointAssetId;
    FIELDS(SpecialPassGroupConfig, pointGroupId, contentUnlockId, eventManagerId, ticketAssetId, ticketAssetCount,
           pointAssetId);
};

struct SpecialPassConfig {
    int32_t index = 0, pointAssetCount = 0;
    std::string rewardAssetId;
    int32_t rewardAssetCount = 0;
    bool isSpecial = false;
    std::string titleStrId;
    FIELDS(SpecialPassConfig, index, pointAssetCount, rewardAssetId, rewardAssetCount, isSpecial, titleStrId);
};

struct SpecialPassPointGroupConfig {
    // The type has no members, so its list of fields names only the type itself.
    FIELDS(SpecialPassPointGroupConfig);
};

struct SpecialPassPointConfig {
    int32_t index = 0;
    std::string termsId, ticketAssetId;
    int32_t ticketAssetCount = 0;
    std::vector<std::string> rewardAssetIdList;
    std::vector<int32_t> rewardAssetCountList;  // one for each id
    std::string titleStrId;
    FIELDS(SpecialPassPointConfig, index, termsId, ticketAssetId, ticketAssetCount, rewardAssetIdList,
           rewardAssetCountList, titleStrId);
};
