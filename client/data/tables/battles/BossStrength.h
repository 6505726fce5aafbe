#pragma once

#include "client/data/tables/Table.h"

/// One life of a boss that rises again, stronger, whenever it falls.
struct BossStrength {
    int32_t id = 0;
    int32_t level = 0;
    float hpRate = 0, defRate = 0, attRate = 0;  // merged into its stats at that level
    int32_t rewardValue = 0;
    FIELDS(BossStrength, id, level, hpRate, defRate, attRate, rewardValue);
};
