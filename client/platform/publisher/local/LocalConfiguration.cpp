#include "client/platform/publisher/local/LocalSdk.h"
#include "engine/device/Device.h"
#include "engine/objects/PerWorld.h"

namespace {

PerWorld<JsonTree> settings;

/// The operation's name is also its key, in both directions.
void Set(LocalCall& call) {
    const std::string key = call["method"].AsText();
    settings->Set(key, call[key]);
    call.Return({{key, call[key]}});
}

/// The device's, or where they speak the language that the game has named.
std::string Country() {
    const std::string& own = Device::Facts().country;
    if (!own.empty()) return own;
    const std::string language = LocalSdk::Setting("setGameLanguage").AsText();
    return language == "ko" ? "KR" : language == "de" ? "DE" : "US";
}

constexpr LocalService::Operation kOperations[] = {
    {"setOrlixCertificationKey", [](LocalCall& call) { settings->Set("appKey", call["appKey"]); }},
    {"setZone", Set},
    {"setServerId", Set},
    {"setGameLanguage", Set},
    {"updateGameLanguage", Set},
    {"setUseLog", Set},
    {"getZone", [](LocalCall& call) { call.Return({{"getZone", LocalSdk::Setting("setZone")}}); }},
    {"getOrlixCountry",
     [](LocalCall& call) { call.Return({{"getOrlixCountry", call.Kept("country").AsText(Country())}}); }},
    {"getMetaData", [](LocalCall& call) { call.Answer({{"value", call.Kept("metaData")[call["key"].AsText()]}}); }},
};
const LocalService kService("Configuration", kOperations);

}  // namespace

JsonTree LocalSdk::Setting(std::string_view key) { return (*settings)[key]; }
