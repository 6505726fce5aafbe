/*
 * Looks up countries by code and writes dates in their order. The first lookup builds the map from
 * Countries(), and later ones share it.
 */
#include "client/DOduradira/Util/PhysicalCountryInfo.h"

const OrderedMap<std::string, PhysicalCountryInfo::CountryTimeZoneInfo>& PhysicalCountryInfo::CountryInfo_Dic() {
    static const auto byCode = [] {
        OrderedMap<std::string, CountryTimeZoneInfo> map;
        for (const CountryTimeZoneInfo& country : Countries()) map.Add(country.countryCode, country);
        return map;
    }();
    return byCode;
}

bool PhysicalCountryInfo::IsCountryCode(std::string_view countryCode) {
    return CountryInfo_Dic().Contains(countryCode);
}

std::string PhysicalCountryInfo::Get_FormattedDateTime_ByCountryCode(DateTime time, std::string_view countryCode) {
    // The code is replaced before At, so the table must hold "ETC". Only the order depends on the
    // country: 5 March 2024 starts 03/05/2024 for MDY and 2024/03/05 for YMD. No UTC offset is
    // applied.
    switch (CountryInfo_Dic().At(IsCountryCode(countryCode) ? countryCode : "ETC").countryDateFormatType) {
        case CountryDateFormatType::MDY: return time.ToString("MM'/'dd'/'yyyy HH':'mm':'ss");
        case CountryDateFormatType::YMD: return time.ToString("yyyy'/'MM'/'dd HH':'mm':'ss");
        default: return time.ToString("dd'/'MM'/'yyyy HH':'mm':'ss");
    }
}
