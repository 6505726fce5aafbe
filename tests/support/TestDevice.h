#pragma once

#include <limits>

#include "engine/device/Application.h"
#include "engine/device/Clipboard.h"
#include "engine/device/Device.h"
#include "engine/device/Files.h"
#include "engine/device/ManualClock.h"
#include "engine/device/Outside.h"
#include "engine/device/PreferenceStore.h"
#include "engine/device/Secrets.h"
#include "tests/support/TemporaryFolder.h"
#include "tests/support/TestSecrets.h"

/// Writes for real, but does not wait for the drive, and can be full.
struct TestDisk final : Disk {
    int64_t Write(int descriptor, std::string_view bytes) override;
    int Sync(int) override { return 0; }

    std::atomic<int64_t> freeBytes = std::numeric_limits<int64_t>::max();
};

/// While it lives, the game runs on a new telephone: English, online, its clock standing at 2025-01-15 12:00 UTC. Every
/// test runs on one anyway; who wants to set it or look at it makes his own, before all else.
class TestDevice final : private DeviceSource {
public:
    struct Shared {
        std::string title, text;
    };

    TestDevice();
    ~TestDevice() override;

    /// As after a crash: only files and saved preferences are still there.
    void Restart();
    void SetOnline(bool isOnline);

    TemporaryFolder dataFolder;
    TestDisk disk;
    ManualClock clock;
    DeviceFacts facts;
    DeviceIds ids;
    std::vector<NetworkInterface> interfaces;

    std::vector<std::string> openedAddresses;
    std::vector<Shared> shared;
    std::vector<VibrationPulse> vibrations;

private:
    DeviceFacts& Facts() override { return facts; }
    DeviceIds Ids() override { return ids; }
    std::vector<NetworkInterface> NetworkInterfaces() override { return interfaces; }
    bool OpenAddress(std::string_view address) override;
    void Share(std::string_view title, std::string_view text) override;
    void Vibrate(VibrationPulse pulse) override { vibrations.push_back(pulse); }

    ApplicationState _application;
    PreferenceStore _preferences;
    ClipboardSource _clipboard;
    Secrets _secrets{kTestSecrets};

    Replacement<Disk> _asDisk{disk};
    Replacement<ClockSource> _asClock{clock};
    Replacement<DeviceSource> _asDevice{*this};
    Replacement<ApplicationState> _asApplication{_application};
    Replacement<PreferenceStore> _asPreferences{_preferences};
    Replacement<ClipboardSource> _asClipboard{_clipboard};
    Replacement<Secrets> _asSecrets{_secrets};
};
