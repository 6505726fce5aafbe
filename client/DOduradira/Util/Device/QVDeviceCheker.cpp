/*
 * Grades a device from its processor count, memory and graphics, and can write those facts to the
 * log. DetectDeviceTier scores each of the three from 0 to 2, counts graphics twice, and grades
 * the sum by the same two-threshold rule. It lowers the graphics name before EvaluateGPU searches
 * it, because the families are matched by case.
 */
#include "client/DOduradira/Util/Device/QVDeviceCheker.h"

#include <algorithm>

#include "engine/base/Log.h"
#include "engine/device/Device.h"
#include "engine/values/Format.h"
#include "engine/values/Unicode.h"

namespace {

constexpr std::string_view kHighGpus[] = {"adreno 7", "adreno 6", "mali-g7", "apple gpu", "m1",
                                          "m2",       "rtx",      "gtx 16",  "gtx 20"};
constexpr std::string_view kMediumGpus[] = {"adreno 5", "adreno 4", "mali-g5", "mali-g6", "gtx 10", "gtx 9"};

// Adds two comparisons, so medium must not exceed high: 6 against 4 and 8 gives 1, and 8 gives 2.
int32_t Score(int32_t value, int32_t medium, int32_t high) { return (value >= medium) + (value >= high); }

}  // namespace

int32_t QVDeviceCheker::DetectDeviceTier() {
    const DeviceFacts& device = Device::Facts();
    const int32_t cpu = Score(device.processorCount, 4, 8);
    const int32_t memory = Score(device.memoryMegabytes, mediumSpecRAM, highSpecRAM);
    const int32_t gpu = EvaluateGPU(ToLower(device.graphics.name), device.graphics.memoryMegabytes);
    // The sum runs from 0 to 8. Graphics of 0 cannot get beyond tier 1, since the other two add at
    // most 4, while graphics of 2 reach tier 1 alone.
    return Score(cpu + memory + 2 * gpu, 4, 6);
}

int32_t QVDeviceCheker::EvaluateGPU(std::string_view gpuName, int32_t vramMB) {
    const auto isInName = [&](std::string_view family) { return gpuName.find(family) != gpuName.npos; };
    // Memory or name is enough by itself, so an unlisted name with 4096 MB still scores 2.
    if (vramMB >= 4096 || std::ranges::any_of(kHighGpus, isInName)) return 2;
    return vramMB >= 2048 || std::ranges::any_of(kMediumGpus, isInName) ? 1 : 0;
}

void QVDeviceCheker::LogDeviceSpecs() {
    const DeviceFacts& device = Device::Facts();
    Log::Info("=== Device Specifications ===");
    Log::Info("Device Model: " + device.model);
    Log::Info("OS: " + device.operatingSystem);
    Log::Info(Format("System Memory: {0} MB", {device.memoryMegabytes}));
    Log::Info("Processor: " + device.processor);
    Log::Info(Format("Processor Count: {0}", {device.processorCount}));
    Log::Info("Graphics Device: " + device.graphics.name);
    Log::Info(Format("Graphics Memory: {0} MB", {device.graphics.memoryMegabytes}));
    Log::Info("Graphics API: " + device.graphics.api);
    Log::Info(Format("Max Texture Size: {0}", {device.graphics.maxTextureSize}));
    Log::Info(Format("Supports Compute Shaders: {0}", {device.graphics.supportsComputeShaders}));
    Log::Info("============================");
}
