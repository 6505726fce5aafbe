#include "client/DOduradira/SharedWithServer/Define/PhysicalServerId.h"

#include <cstdlib>

#include "engine/values/Format.h"
#include "engine/values/Strings.h"

namespace PhysicalServerId {

static std::string DevAddress() {
    const char* const server = std::getenv("LOCAL_SERVER");
    return server && *server ? std::string("http://") + server : "";
}

const OrderedMap<PhysicalServerIdType, PhysicalServerInfo>& PhysicalServerInfo_Dic() {
    static const OrderedMap<PhysicalServerIdType, PhysicalServerInfo> servers{
        {PhysicalServerIdType::Dev, {.uri = DevAddress(), .name = "dev"}}};
    return servers;
}

const PhysicalServerInfo* Get_PhysicalServerInfo(PhysicalServerIdType type) {
    return PhysicalServerInfo_Dic().Find(type);
}

const PhysicalServerInfo* Get_PhysicalServerInfo(std::string_view typeName) {
    const auto type = FromName<PhysicalServerIdType>(typeName);
    return type ? Get_PhysicalServerInfo(*type) : nullptr;
}

const PhysicalServerInfo* Get_PhysicalServerInfo(ServerCodeType code, MarketPlatformType platform) {
    return Get_PhysicalServerInfo(Format("{0}_{1}", {code, platform}));
}

std::pair<std::optional<std::string_view>, MarketPlatformType> Get_ServerCode_MarketplatformType(
    PhysicalServerIdType type) {
    const auto halves = Split(NameOf(type), "_");
    const auto platform = halves.size() > 1 ? FromName<MarketPlatformType>(halves[1]) : std::nullopt;
    if (!platform) return {std::nullopt, MarketPlatformType::Unified};
    return {halves[0], *platform};
}

}  // namespace PhysicalServerId
