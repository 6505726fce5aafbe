#pragma once

#include "client/data/player/goods/Asset.h"

struct AssetExtension {
    /// New assets, one for each key in the order of its first entry, with the counts summed. `exceptZero` passes over
    /// entries whose count is not above 0.
    static AssetList Merge(const AssetList& assets, bool exceptZero);
    /// Changes the counts of these very assets.
    static void Multiply(const AssetList& assets, int32_t factor);
};
