#pragma once

#include "client/DOduradira/JCoreSingleton.h"

/// What the store and the publisher know of the player.
class JMarketPlatform : public JCoreSingleton<JMarketPlatform> {
public:
    static std::string CountryCode();  // a key of PhysicalCountryInfo
    /// Any other becomes "ETC".
    static void SetCountryCode(std::string_view countryCode);

    int64_t orlixPlayerId = 0;  // at the publisher's platform

    FIELDS(JMarketPlatform);
};
