#pragma once

#include <optional>
#include <string>
#include <string_view>
#include <utility>

#include "engine/base/Names.h"
#include "engine/values/OrderedMap.h"

enum class PhysicalServerIdType { Dev, Qa };
NAMES(PhysicalServerIdType, Dev, Qa);

enum class ServerCodeType { DEV, QA, KOREA, TAIWAN, ASIA, AMERICA, EUROPE, JAPAN, ALL, QALIVE, SL };
NAMES(ServerCodeType, DEV, QA, KOREA, TAIWAN, ASIA, AMERICA, EUROPE, JAPAN, ALL, QALIVE, SL);

enum class MarketPlatformType { Google, Apple, Unified };
NAMES(MarketPlatformType, Google, Apple, Unified);

struct PhysicalServerInfo {
    std::string uri;
    std::string name = "No Name";
};

/// The game servers whose addresses the client knows by itself. That of a live server is named "CODE_Platform".
namespace PhysicalServerId {

/// Dev is the local server that the environment's LOCAL_SERVER names; without it the address is empty.
const OrderedMap<PhysicalServerIdType, PhysicalServerInfo>& PhysicalServerInfo_Dic();

/// Null when there is none.
const PhysicalServerInfo* Get_PhysicalServerInfo(PhysicalServerIdType type);
const PhysicalServerInfo* Get_PhysicalServerInfo(std::string_view typeName);
const PhysicalServerInfo* Get_PhysicalServerInfo(ServerCodeType code, MarketPlatformType platform);

/// The two halves of its name; none and Unified for a name without a platform.
std::pair<std::optional<std::string_view>, MarketPlatformType> Get_ServerCode_MarketplatformType(
    PhysicalServerIdType type);

}  // namespace PhysicalServerId
