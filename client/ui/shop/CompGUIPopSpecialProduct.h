#pragma once

#include "engine/Component.h"
#include "engine/values/TimeSpan.h"

struct DataShopItem;

/// Offers a product for a limited time.
class CompGUIPopSpecialProduct : public Component {
public:
    void Show(const DataShopItem& data, int64_t productId, int32_t buyCount, int32_t maxCnt, TimeSpan refreshTime,
              int32_t type, Callback<> callback);
};
