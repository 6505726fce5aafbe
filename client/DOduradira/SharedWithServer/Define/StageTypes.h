#pragma once

#include <cstdint>
#include <string>

#include "engine/values/OrderedMap.h"

/// What a stage has given, as counts by asset id.
struct StageClearTotalReward {
    OrderedMap<std::string, int64_t> clearAssetInfoDic, firstClearAssetInfoDic, bonusAssetInfoDic, specialAssetInfoDic,
        totalAssetInfoDic;
};

struct ChapterInfo {
    int32_t firstWaveStageIndex = 0, lastWaveStageIndex = 0;
};
