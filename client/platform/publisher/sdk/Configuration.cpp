/*
 * Passes settings to the SDK and reads them back. No copy is kept here, so each getter asks the
 * SDK anew. Set and Get take their text from what Send returns at once, while getMetaData answers
 * through its listener.
 */
#include "client/platform/publisher/sdk/Configuration.h"

#include "client/platform/publisher/sdk/SdkCall.h"

namespace {

using Call = CallOf<"Configuration">;

// The operation's name is also its key, in both directions.
std::string Set(std::string_view method, JsonTree value) {
    return Call(method, {{method, value}}).Send()[method].AsText();
}
std::string Get(std::string_view method) { return Call(method).Send()[method].AsText(); }

}  // namespace

// Does not use Set, because the value goes under "appKey" and not under the operation's name.
void Configuration::setOrlixCertificationKey(std::string_view appKey) {
    Call("setOrlixCertificationKey", {{"appKey", appKey}}).Send();
}

void Configuration::setZone(ZoneType zone) { Set("setZone", zone); }
// An answer that names no zone is read as REAL.
ZoneType Configuration::getZone() { return FromName<ZoneType>(Get("getZone")).value_or(ZoneType::REAL); }
void Configuration::setServerId(std::string_view serverId) { Set("setServerId", serverId); }
std::string Configuration::setGameLanguage(std::string_view gameLanguage) {
    return Set("setGameLanguage", gameLanguage);
}

std::string Configuration::updateGameLanguage(std::string_view gameLanguage) {
    return Set("updateGameLanguage", gameLanguage);
}

void Configuration::setUseLog(bool useLog) { Set("setUseLog", useLog); }
std::string Configuration::getOrlixCountry() { return Get("getOrlixCountry"); }

void Configuration::getMetaData(std::string_view key, bool forceReload, SdkListener<std::string> listener) {
    Call("getMetaData", {{"key", key}, {"forceReload", forceReload}}).Send(listener, "value");
}
