#pragma once

#include <cstdint>

/// How much graphics a device can bear: 0 is low, 1 medium, 2 high.
struct QVDeviceCheker {
    static int32_t DetectDeviceTier();
};
