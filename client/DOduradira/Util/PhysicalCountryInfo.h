#pragma once

#include <cstdint>
#include <span>
#include <string>
#include <string_view>

#include "engine/values/DateTime.h"
#include "engine/values/OrderedMap.h"

/// The countries and territories of the world, and "ETC" for all else. Codes are compared exactly.
class PhysicalCountryInfo {
public:
    enum class RegionType { Asia, America, Europe, Africa, Pacific, Australia, Atlantic, Indian, Arctic, Antarctica };
    enum class CountryDateFormatType { DMY, YMD, MDY };

    struct CountryTimeZoneInfo {
        std::string_view countryCode;  // ISO 3166, two capitals
        std::string_view countryName, timezoneName;
        int32_t utcOffsetMin = 0;  // fixed: it does not follow daylight saving
        RegionType regionType = RegionType::Asia;
        CountryDateFormatType countryDateFormatType = CountryDateFormatType::DMY;
    };

    static const OrderedMap<std::string, CountryTimeZoneInfo>& CountryInfo_Dic();
    static bool IsCountryCode(std::string_view countryCode);
    /// "05/03/2024 14:07:09", with day, month and year in the country's order. An unknown code counts as "ETC".
    static std::string Get_FormattedDateTime_ByCountryCode(DateTime time, std::string_view countryCode);

private:
    static std::span<const CountryTimeZoneInfo> Countries();
};
