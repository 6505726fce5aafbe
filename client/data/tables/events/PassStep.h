#pragma once

#include <array>
#include <string_view>

#include "client/data/player/goods/ItemInfo.h"

/// A step of a pass, from whichever table it comes. Track 0 is free, the others are premium.
struct PassStep {
    static constexpr size_t kTracks = 3;

    int32_t requirePoint = 0;
    std::array<ItemInfo, kTracks> prizes = {};
    std::string_view costType;  // an asset id
    int32_t cost = 0;
};
