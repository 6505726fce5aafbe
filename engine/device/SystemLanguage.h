#pragma once

#include <string_view>

#include "engine/base/Names.h"

/// The languages that the engine tells apart.
enum class SystemLanguage {
    Unknown,
    Arabic,
    Chinese,
    ChineseSimplified,
    ChineseTraditional,
    English,
    French,
    German,
    Indonesian,
    Italian,
    Japanese,
    Korean,
    Polish,
    Portuguese,
    Russian,
    Spanish,
    Thai,
    Turkish,
    Ukrainian,
    Vietnamese
};
NAMES(SystemLanguage, Unknown, Arabic, Chinese, ChineseSimplified, ChineseTraditional, English, French, German,
      Indonesian, Italian, Japanese, Korean, Polish, Portuguese, Russian, Spanish, Thai, Turkish, Ukrainian,
      Vietnamese);

/// Of a name such as "pt_BR.UTF-8".
SystemLanguage LanguageOfLocale(std::string_view locale);
/// Empty for one without.
std::string_view CountryOfLocale(std::string_view locale);
