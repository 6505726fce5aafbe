#pragma once

#include <cstdint>
#include <string_view>

#include "client/data/player/PlayerData.h"

class SubPlayerData_Asset {
public:
    /// 0 for an asset that the player lacks.
    int64_t GetAssetValue(std::string_view assetId) const;
};
