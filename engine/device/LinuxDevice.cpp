// The real DeviceSource: a Linux machine that stands in for a telephone.

#include <algorithm>
#include <cstdlib>
#include <thread>

#include <fmt/core.h>
#include <ifaddrs.h>
#include <net/if.h>
#include <net/if_arp.h>
#include <netdb.h>
#include <netpacket/packet.h>
#include <spawn.h>
#include <sys/utsname.h>
#include <sys/wait.h>
#include <unistd.h>

#include "engine/base/Log.h"
#include "engine/device/Application.h"
#include "engine/device/Clipboard.h"
#include "engine/device/Device.h"
#include "engine/device/Files.h"
#include "engine/formats/Guid.h"
#include "engine/formats/Hex.h"
#include "engine/formats/SecureRandom.h"

namespace {

/// What follows `label` on the first line of a system file that begins with it.
std::string LineOf(const std::string& path, const std::string& label, std::string fallback) {
    try {
        const std::string text = '\n' + Files::Read(path).value_or("");
        const size_t line = text.find('\n' + label);
        if (line == std::string::npos) return fallback;
        const size_t start = text.find_first_not_of("\t :=\"", line + 1 + label.size());
        const size_t end = text.find_first_of("\"\n", start);
        return start < end ? text.substr(start, end - start) : fallback;
    } catch (const FileError&) {
        return fallback;
    }
}

std::string_view ReadLocale() {
    for (const char* variable : {"LC_ALL", "LC_MESSAGES", "LANG"}) {
        if (const char* locale = std::getenv(variable); locale && *locale) return locale;
    }
    return "";
}

DeviceFacts ReadFacts() {
    utsname system{};
    uname(&system);
    return {.model = LineOf("/sys/class/dmi/id/product_name", "", fmt::format("Linux {}", system.machine)),
            .name = system.nodename,
            .operatingSystem = LineOf("/etc/os-release", "PRETTY_NAME", system.sysname),
            .processor = LineOf("/proc/cpuinfo", "model name", system.machine),
            .type = "Desktop",
            .processorCount = int32_t(sysconf(_SC_NPROCESSORS_ONLN)),
            .memoryMegabytes = int32_t(sysconf(_SC_PHYS_PAGES) * sysconf(_SC_PAGESIZE) >> 20),
            .language = LanguageOfLocale(ReadLocale()),
            .country = std::string(CountryOfLocale(ReadLocale()))};
}

/// The first candidate stays, as long as the data folder does.
std::string KeptId(std::string_view name, const std::string& candidate) {
    try {
        const std::string path = fmt::format("{}/{}", Application::DataFolder("device"), name);
        if (const auto kept = Files::Read(path); kept && kept->size() == candidate.size()) return *kept;
        Files::Write(path, candidate);
        return candidate;
    } catch (const FileError&) {
        return {};
    }
}

NetworkInterface::Kind KindOf(const std::string& name, const sockaddr_ll& link) {
    using enum NetworkInterface::Kind;
    if (link.sll_hatype == ARPHRD_LOOPBACK) return Loopback;
    if (link.sll_hatype != ARPHRD_ETHER) return Other;
    return Files::FolderExists("/sys/class/net/" + name + "/wireless") ? Wireless : Ethernet;
}

/// The system lists an interface once for its link and once for each address.
void Describe(NetworkInterface& interface, const ifaddrs& entry) {
    interface.isUp = (entry.ifa_flags & IFF_RUNNING) != 0;
    if (!entry.ifa_addr) return;
    const int family = entry.ifa_addr->sa_family;
    if (family == AF_PACKET) interface.kind = KindOf(interface.name, *reinterpret_cast<sockaddr_ll*>(entry.ifa_addr));
    if (family != AF_INET && family != AF_INET6) return;
    char text[NI_MAXHOST];
    const socklen_t size = family == AF_INET ? sizeof(sockaddr_in) : sizeof(sockaddr_in6);
    if (getnameinfo(entry.ifa_addr, size, text, sizeof text, nullptr, 0, NI_NUMERICHOST) != 0) return;
    interface.addresses.push_back({text, family == AF_INET});
}

class LinuxDevice final : public DeviceSource {
    DeviceFacts& Facts() override { return _facts; }

    DeviceIds Ids() override {
        return {.advertisingId = KeptId("advertising-id", Guid::Random().ToString()),
                .androidId = KeptId("android-id", ToHex(SecureRandomBytes(8)))};
    }

    std::vector<NetworkInterface> NetworkInterfaces() override {
        ifaddrs* first = nullptr;
        if (getifaddrs(&first) != 0) return {};
        std::vector<NetworkInterface> all;
        for (const ifaddrs* entry = first; entry; entry = entry->ifa_next) {
            const auto known = std::ranges::find(all, entry->ifa_name, &NetworkInterface::name);
            Describe(known != all.end() ? *known : all.emplace_back(entry->ifa_name), *entry);
        }
        freeifaddrs(first);
        return all;
    }

    bool OpenAddress(std::string_view address) override {
        std::string opener = "xdg-open", argument(address);
        char* const arguments[] = {opener.data(), argument.data(), nullptr};
        const bool hasDesktop = std::getenv("DISPLAY") || std::getenv("WAYLAND_DISPLAY");
        pid_t child = 0;
        if (!hasDesktop || posix_spawnp(&child, opener.c_str(), nullptr, nullptr, arguments, environ) != 0) {
            Log::Warning("[Device] Nothing here can open an address");
            return false;
        }
        std::thread([child] { waitpid(child, nullptr, 0); }).detach();  // it may last as long as the browser
        return true;
    }

    /// A desktop has no sheet to choose from: its way to other programs is the clipboard.
    void Share(std::string_view, std::string_view text) override { Clipboard::SetText(text); }
    /// Nor has it a motor.
    void Vibrate(VibrationPulse) override {}

    DeviceFacts _facts = ReadFacts();
};

}  // namespace

DeviceSource& DeviceSource::Real() {
    static LinuxDevice device;
    return device;
}
