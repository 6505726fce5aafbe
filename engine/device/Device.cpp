/*
 * Passes questions and requests to the DeviceSource that Outside yields. Only addresses are judged
 * here first: OpenAddress checks how they begin, offers them to the program's own pages, and then
 * hands them to the system.
 */
#include "engine/device/Device.h"

#include <algorithm>

#include <strings.h>

#include "engine/base/Log.h"
#include "engine/device/Outside.h"

namespace {

// Null until SetOwnPages is called; then all addresses go straight to the source.
bool (*showOwnPage)(std::string_view address) = nullptr;

DeviceSource& Source() { return Outside<DeviceSource>(); }

bool MayBeOpened(std::string_view address) {
    constexpr std::string_view kStarts[] = {"http://", "https://", "mailto:", "market://"};
    const auto startsIt = [&](std::string_view start) {
        return address.size() > start.size() && strncasecmp(address.data(), start.data(), start.size()) == 0;
    };
    return std::ranges::any_of(kStarts, startsIt) &&
           std::ranges::none_of(address, [](unsigned char letter) { return letter < ' '; });
}

}  // namespace

const DeviceFacts& Device::Facts() { return Source().Facts(); }
// Written into the source's own facts, so later calls of Facts show it.
void Device::DescribeGraphics(GraphicsFacts graphics) { Source().Facts().graphics = std::move(graphics); }
DeviceIds Device::Ids() { return Source().Ids(); }
std::vector<NetworkInterface> Device::NetworkInterfaces() { return Source().NetworkInterfaces(); }

bool Device::IsOnline() {
    return std::ranges::any_of(NetworkInterfaces(),
                               [](const NetworkInterface& one) { return one.isUp && !one.addresses.empty(); });
}

bool Device::OpenAddress(std::string_view address) {
    // The source is asked only if no own page has taken the address.
    if (MayBeOpened(address)) return (showOwnPage && showOwnPage(address)) || Source().OpenAddress(address);
    Log::Warning("[Device] Only addresses of the web, of mail and of the store are opened");
    return false;
}

void Device::SetOwnPages(bool (*show)(std::string_view address)) { showOwnPage = show; }

void Device::Share(std::string_view title, std::string_view text) { Source().Share(title, text); }
void Device::Vibrate(VibrationPulse pulse) { Source().Vibrate(pulse); }
