#pragma once

#include <string>

#include "engine/base/Callback.h"

struct SubTableItem_Product;

/// The one way in which screens buy a product, be it for real money in the store or for an asset from the server. It
/// holds input meanwhile, tells the player how it has ended, and refreshes the counters.
struct QVIap {
    using OnSuccess = Callback<const std::string& /*productId*/>;

    static bool IsStoreProduct(const SubTableItem_Product& tableItem);
    /// As the store writes it, with its currency.
    static std::string GetPriceText(const SubTableItem_Product* tableItem);

    /// At most one of the callbacks runs, when the player's data is up to date. The store sells one unit at a time,
    /// whatever the count, and may take longer than the screen lives.
    static void PuchaseProduct(const SubTableItem_Product& tableItem, OnSuccess onSuccess, Callback<> onFailed = {},
                               bool showNoti = true, int32_t count = 1);
};
