#include "client/DOduradira/Util/Device/QVDeviceCheker.h"

#include <gmock/gmock.h>

#include "tests/support/TestDevice.h"

TEST(QVDeviceCheker, WeighsCoresMemoryAndGraphics) {
    const std::tuple<int, int, std::string, int, int> cases[] = {
        {8, 8192, "Adreno 640", 0, 2}, {4, 3072, "Other", 1024, 0},   {6, 6144, "Other", 2048, 1},
        {6, 6143, "Other", 2048, 1},   {3, 6143, "Other", 2048, 0},   {8, 6144, "Mali-G57", 0, 2},
        {7, 6144, "Mali-G57", 0, 1},   {1, 512, "PowerVR GM1", 0, 1}, {4, 4096, "Other", 4096, 2}};
    TestDevice device;
    for (const auto& [cores, memory, gpu, vram, tier] : cases) {
        device.facts = {
            .processorCount = cores, .memoryMegabytes = memory, .graphics = {.name = gpu, .memoryMegabytes = vram}};
        EXPECT_EQ(QVDeviceCheker::DetectDeviceTier(), tier) << cores << ' ' << memory << ' ' << gpu;
    }
}
