#include "engine/device/SystemLanguage.h"

#include <utility>

SystemLanguage LanguageOfLocale(std::string_view locale) {
    using enum SystemLanguage;
    constexpr std::pair<std::string_view, SystemLanguage> kLanguages[] = {{"zh_CN", ChineseSimplified},
                                                                          {"zh_SG", ChineseSimplified},
                                                                          {"zh_TW", ChineseTraditional},
                                                                          {"zh_HK", ChineseTraditional},
                                                                          {"zh_MO", ChineseTraditional},
                                                                          {"zh", Chinese},
                                                                          {"ar", Arabic},
                                                                          {"de", German},
                                                                          {"en", English},
                                                                          {"es", Spanish},
                                                                          {"fr", French},
                                                                          {"id", Indonesian},
                                                                          {"it", Italian},
                                                                          {"ja", Japanese},
                                                                          {"ko", Korean},
                                                                          {"pl", Polish},
                                                                          {"pt", Portuguese},
                                                                          {"ru", Russian},
                                                                          {"th", Thai},
                                                                          {"tr", Turkish},
                                                                          {"uk", Ukrainian},
                                                                          {"vi", Vietnamese}};
    const std::string_view withCountry = locale.substr(0, locale.find_first_of(".@"));
    const std::string_view alone = withCountry.substr(0, withCountry.find('_'));
    for (const auto& [name, language] : kLanguages) {
        if (name == withCountry || name == alone) return language;
    }
    return Unknown;
}

std::string_view CountryOfLocale(std::string_view locale) {
    const std::string_view withCountry = locale.substr(0, locale.find_first_of(".@"));
    const size_t end = withCountry.find('_');
    return end != withCountry.npos ? withCountry.substr(end + 1) : "";
}
