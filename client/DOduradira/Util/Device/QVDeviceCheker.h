#pragma once

#include <cstdint>
#include <string_view>

/// How much graphics a device can bear: 0 is low, 1 medium, 2 high.
struct QVDeviceCheker {
    static constexpr int32_t mediumSpecRAM = 4096, highSpecRAM = 6144;  // megabytes

    static int32_t DetectDeviceTier();
    /// The name is in lower case.
    static int32_t EvaluateGPU(std::string_view gpuName, int32_t vramMB);
    static void LogDeviceSpecs();
};
