/*
 * Checks the date order chosen by country code and the table of known codes.
 */
#include "client/DOduradira/Util/PhysicalCountryInfo.h"

#include <gmock/gmock.h>

TEST(PhysicalCountryInfo, WritesADateInTheOrderOfItsCountry) {
    // Day first is the fallback, which US, the empty code and lower-case kr get too; KR puts the
    // year first and GU the month.
    const std::pair<std::string_view, std::string> cases[] = {
        {"FR", "05/03/2024"}, {"KR", "2024/03/05"}, {"GU", "03/05/2024"},
        {"US", "05/03/2024"}, {"kr", "05/03/2024"}, {"", "05/03/2024"},
    };
    for (const auto& [code, date] : cases) {
        EXPECT_EQ(PhysicalCountryInfo::Get_FormattedDateTime_ByCountryCode({2024, 3, 5, 14, 7, 9}, code),
                  date + " 14:07:09")
            << code;
    }
}

TEST(PhysicalCountryInfo, KnowsEachCodeOnceAndExactly) {
    EXPECT_EQ(PhysicalCountryInfo::CountryInfo_Dic().size(), 248u);
    // ETC is in the table like a country, although it has three letters.
    for (const char* code : {"ETC", "KR", "ZW"}) EXPECT_TRUE(PhysicalCountryInfo::IsCountryCode(code)) << code;
    for (const char* code : {"", "kr", "XX"}) EXPECT_FALSE(PhysicalCountryInfo::IsCountryCode(code)) << code;
}
