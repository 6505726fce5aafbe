#pragma once

#include <string>
#include <vector>

#include "engine/base/Fields.h"

struct LottoBoxGroupConfig {
    std::string seedOffsetId;
    FIELDS(LottoBoxGroupConfig, seedOffsetId);
};

struct LottoBoxConfig {
    int32_t index = 0, weight = 0;
    std::vector<std::string> assetIdList;
    std::vector<int64_t> assetCountList;  // one for each id
    FIELDS(LottoBoxConfig, index, weight, assetIdList, assetCountList);
};
