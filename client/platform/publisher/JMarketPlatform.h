#pragma once

#include <string>

/// What the store and the publisher know of the player.
class JMarketPlatform {
public:
    static std::string CountryCode();  // a key of PhysicalCountryInfo
};
