#pragma once

#include "engine/base/Names.h"

/// The languages of the string table. Apart from it, since the preferences store one, and everybody includes those.
enum class eLanguage {
    Chinese = 1,
    English,
    French,
    German,
    Japanese,
    Korean,
    Thai,
    ChineseSimplified,
    ChineseTraditional,
    Spanish,
    Portuguese,
    Vietnamese,
    Russian,
    Arabic,
    Turkish,
    Italian,
    Polish,
    Ukrainian,
    Indonesian
};
NAMES(eLanguage, Chinese, English, French, German, Japanese, Korean, Thai, ChineseSimplified, ChineseTraditional,
      Spanish, Portuguese, Vietnamese, Russian, Arabic, Turkish, Italian, Polish, Ukrainian, Indonesian);
