#pragma once

#include <cstdint>
#include <string>
#include <string_view>
#include <vector>

#include "engine/device/SystemLanguage.h"

/// As they are while nothing but the processor draws.
struct GraphicsFacts {
    std::string name = "Software renderer", api = "Software";
    int32_t memoryMegabytes = 0, maxTextureSize = 4096;
    bool supportsComputeShaders = false;
};

struct DeviceFacts {
    std::string model, name, operatingSystem, processor;
    std::string type;  // "Handheld" or "Desktop"
    int32_t processorCount = 1, memoryMegabytes = 0;
    GraphicsFacts graphics;
    SystemLanguage language = SystemLanguage::Unknown;
    std::string country;  // in two letters; empty where the system names none
};

/// What Android knows of an installation. Each is empty where it can't be had.
struct DeviceIds {
    std::string advertisingId, androidId;
    std::string signingCertificate;  // its bytes
};

struct NetworkInterface {
    enum class Kind { Other, Loopback, Ethernet, Wireless };
    struct Address {
        std::string text;
        bool isVersion4 = true;
    };

    std::string name;
    Kind kind = Kind::Other;
    bool isUp = false;
    std::vector<Address> addresses;
};

/// Without values, the system's short one.
struct VibrationPulse {
    float duration = 0, power = 0;  // milliseconds; 0 to 1
    bool operator==(const VibrationPulse&) const = default;
};

/// The machine that the game runs on, and what its system does for it. Main thread only.
struct Device {
    static const DeviceFacts& Facts();
    /// For the window, once it knows what draws.
    static void DescribeGraphics(GraphicsFacts graphics);
    static DeviceIds Ids();

    /// In the system's order.
    static std::vector<NetworkInterface> NetworkInterfaces();
    /// Whether an interface is up and has an address. Loopback counts, since the server may be on this machine.
    static bool IsOnline();

    /// In the browser, mail program or store. Addresses come from servers too, so any but http, https, mailto and
    /// market is refused with a warning.
    static bool OpenAddress(std::string_view address);
    /// Who shows some pages within the program, as telephones hand it the links that belong to it. He says whether an
    /// address is one of these.
    static void SetOwnPages(bool (*show)(std::string_view address));
    /// Offers a text to other programs.
    static void Share(std::string_view title, std::string_view text);
    static void Vibrate(VibrationPulse pulse = {});
};

class DeviceSource {
public:
    static DeviceSource& Real();
    virtual ~DeviceSource() = default;
    virtual DeviceFacts& Facts() = 0;
    virtual DeviceIds Ids() = 0;
    virtual std::vector<NetworkInterface> NetworkInterfaces() = 0;
    virtual bool OpenAddress(std::string_view address) = 0;
    virtual void Share(std::string_view title, std::string_view text) = 0;
    virtual void Vibrate(VibrationPulse pulse) = 0;
};
