#pragma once

#include "engine/Component.h"
#include "engine/values/TimeSpan.h"

struct DataShopItem;

/// Offers the package that lets a dragon jump to an evolution.
class PopJumpingPackage : public Component {
public:
    void Show(const DataShopItem& product, int64_t productId, int32_t buyCount, TimeSpan refreshTime, int32_t evolVal,
              Callback<> callback);
};
