/*
 * Sets up the telephone a test runs on, with fixed facts, ids and one wireless interface, and
 * records what the game asks of it. The disk passes writes on to the real one until its free bytes
 * are used up.
 */
#include "tests/support/TestDevice.h"

#include <cerrno>
#include <cstdlib>

#include <gtest/gtest.h>

#include "engine/device/ThreadPool.h"

int64_t TestDisk::Write(int descriptor, std::string_view bytes) {
    if (freeBytes <= 0) {
        errno = ENOSPC;
        return -1;
    }
    // A write that does not fit is cut short, not refused: with 4 bytes free, 10 bytes become 4,
    // and the next call fails with ENOSPC.
    bytes = bytes.substr(0, freeBytes);
    freeBytes -= std::ssize(bytes);
    return Disk::Real().Write(descriptor, bytes);
}

/// For a look at the screens in another one: see tests/README.md.
static SystemLanguage LanguageOfTests() {
    const char* name = std::getenv("TEST_LANGUAGE");
    return name ? FromName<SystemLanguage>(name).value() : SystemLanguage::English;
}

TestDevice::TestDevice()
    : clock(DateTime(2025, 1, 15, 12, 0, 0)),
      facts{.model = "Test phone",
            .name = "phone",
            .operatingSystem = "Android 14",
            .processor = "ARM64",
            .type = "Handheld",
            .processorCount = 8,
            .memoryMegabytes = 8192,
            .graphics = {.name = "Test graphics", .memoryMegabytes = 4096},
            .language = LanguageOfTests()},
      ids{.advertisingId = "00112233-4455-4677-8899-aabbccddeeff", .androidId = "0123456789abcdef"},
      interfaces{{"wlan0", NetworkInterface::Kind::Wireless, true, {{"192.0.2.7"}}}} {
    _application.info = {.identifier = "test.game", .version = "1.0.0", .dataFolder = dataFolder.Path()};
}

// This runs before the members are destroyed, so work in the background can finish while the
// folder and the replacements still stand.
TestDevice::~TestDevice() { EXPECT_TRUE(ThreadPool::WaitUntilIdle(10)) << "The test has left work running"; }

void TestDevice::Restart() {
    // Assigned in place, because the replacements refer to these very objects. What the
    // application is called and where its data lies outlasts the restart.
    _application = {.info = _application.info};
    _preferences = {};
}

void TestDevice::SetOnline(bool isOnline) {
    for (NetworkInterface& interface : interfaces) interface.isUp = isOnline;
}

bool TestDevice::OpenAddress(std::string_view address) {
    openedAddresses.emplace_back(address);
    return true;
}

void TestDevice::Share(std::string_view title, std::string_view text) {
    shared.push_back({std::string(title), std::string(text)});
}
