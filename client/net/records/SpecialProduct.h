#pragma once

#include "engine/base/Fields.h"
#include "engine/values/DateTime.h"
#include "engine/values/OrderedMap.h"

/// A package that is on offer for a while.
struct SpecialProduct {
    enum class eState { Progress = 1, Complete = 100 };
    int64_t productId = 0, nextProductId = 0;
    std::string type;
    int32_t buyCnt = 0, maxBuyCnt = 0;
    int64_t openingSec = 0, reOpenTimeSec = 0;
    int32_t state = 0;  // an eState

    DateTime End() const { return DateTime::FromUnixMilliseconds(openingSec); }

    FIELDS(SpecialProduct, productId, nextProductId, type, buyCnt, maxBuyCnt, openingSec, reOpenTimeSec, state);
};
NAMES(SpecialProduct::eState, Progress, Complete);

using SpecialProducts = OrderedMap<int64_t, SpecialProduct>;

/// How often a product has been bought.
struct PruchaseHistory {
    int64_t product_id = 0;
    int32_t buyCnt = 0;
    FIELDS(PruchaseHistory, product_id, buyCnt);
};
