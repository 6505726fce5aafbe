#pragma once

#include "engine/base/Fields.h"
#include "engine/values/BigInt.h"

/// How much the player has of a currency or item.
struct AssetMoneyInfo {
    std::string name;  // the asset's id
    BigInt count, maxCount;
    FIELDS(AssetMoneyInfo, name, count, maxCount);
};

/// How much he has of what charges with time.
struct AssetEnergyInfo {
    std::string name;
    int64_t count = 0, maxCount = 0;
    double timeBuff = 0;
    int64_t chargingBeginTime = 0, refreshChargeTime = 0;
    FIELDS(AssetEnergyInfo, name, count, maxCount, timeBuff, chargingBeginTime, refreshChargeTime);
};
