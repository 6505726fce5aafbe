#pragma once

#include "client/platform/publisher/sdk/ResultAPI.h"
#include "engine/base/Names.h"

enum class ZoneType { SANDBOX, REAL };
NAMES(ZoneType, SANDBOX, REAL);

/// The SDK's settings. Zone, key, language and log come before AuthV4::setup.
struct Configuration {
    static void setOrlixCertificationKey(std::string_view appKey);
    static void setZone(ZoneType zone);
    static ZoneType getZone();
    static void setServerId(std::string_view serverId);
    // Both give the language that the SDK has taken.
    static std::string setGameLanguage(std::string_view gameLanguage);
    static std::string updateGameLanguage(std::string_view gameLanguage);
    static void setUseLog(bool useLog);

    static std::string getOrlixCountry();
    static void getMetaData(std::string_view key, bool forceReload, SdkListener<std::string> listener);
};
