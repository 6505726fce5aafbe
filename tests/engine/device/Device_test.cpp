/*
 * Checks which addresses are handed on to be opened, what the real device tells about its machine,
 * and how a locale is split into language and country. The first test uses a TestDevice that notes
 * the opened addresses; the second puts the real source in its place for the length of the test.
 */
#include "engine/device/Device.h"

#include <gmock/gmock.h>

#include "tests/support/TestDevice.h"

namespace {

TEST(Device, OpensOnlyAddressesOfTheWebOfMailAndOfTheStore) {
    TestDevice device;
    // Schemes count in either case, and characters that mean something to a shell are no reason to
    // refuse.
    const std::vector<std::string> good{"https://a.test/?q=$(x);y", "HTTP://a.test", "mailto:a@a.test?body=%0D",
                                        "market://details?id=a"};
    for (const std::string& address : good) EXPECT_TRUE(Device::OpenAddress(address));
    // The last one has a good scheme but is refused for its line break.
    for (const char* address : {"", "file:///etc/passwd", "/bin/sh", "--help", "javascript:x", "https://a\nb"}) {
        EXPECT_FALSE(Device::OpenAddress(address)) << address;
    }
    // Equality shows both that no refused address got through and that the good ones arrived
    // unchanged and in order.
    EXPECT_EQ(device.openedAddresses, good);
}

TEST(Device, TheRealOneKnowsItsMachineAndKeepsItsIds) {
    const Replacement<DeviceSource> real(DeviceSource::Real());
    EXPECT_GT(Device::Facts().memoryMegabytes, 100);
    // The pattern must match the whole text, so no quotation mark or line break may be left in it.
    EXPECT_THAT(Device::Facts().operatingSystem, testing::MatchesRegex("[A-Za-z][^\"\n]+"));
    const auto isLoopback = [](const NetworkInterface& one) {
        return one.kind == NetworkInterface::Kind::Loopback && one.isUp && one.addresses.at(0).text == "127.0.0.1";
    };
    EXPECT_THAT(Device::NetworkInterfaces(), testing::Contains(testing::Truly(isLoopback)));

    const std::string id = Device::Ids().advertisingId;
    // The length of a UUID in text: 32 digits and 4 hyphens.
    EXPECT_EQ(id.size(), 36u);
    EXPECT_EQ(Device::Ids().advertisingId, id);
}

TEST(Device, ReadsLanguageAndCountryFromALocale) {
    using enum SystemLanguage;
    // Language and country are judged apart: "kok_IN" has an unknown language but still gives IN.
    // Its first two letters alone would pass for Korean, "ko". What follows a dot or an @ belongs
    // to neither.
    const std::tuple<const char*, SystemLanguage, const char*> cases[] = {{"pt_BR.UTF-8", Portuguese, "BR"},
                                                                          {"zh_TW.UTF-8", ChineseTraditional, "TW"},
                                                                          {"zh", Chinese, ""},
                                                                          {"de_AT@euro", German, "AT"},
                                                                          {"kok_IN", Unknown, "IN"},
                                                                          {"C.UTF-8", Unknown, ""}};
    for (const auto& [locale, language, country] : cases) {
        EXPECT_EQ(LanguageOfLocale(locale), language) << locale;
        EXPECT_EQ(CountryOfLocale(locale), country) << locale;
    }
}

}  // namespace
