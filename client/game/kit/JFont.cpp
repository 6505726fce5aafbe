/*
 * Looks up the configured language in languageItems and passes the letter forms found there to
 * Text::SetLanguage.
 */
#include "client/game/kit/JFont.h"

#include <algorithm>

#include "client/DOduradira/DOduradiraConfig.h"
#include "engine/draw/Text.h"

COMPONENT(JFont);

void JFont::OnCreated() {
    SystemLanguage language = SystemLanguage::Unknown;
    ParseValue(DOduradiraConfig::Language(), language);
    const auto item = std::ranges::find(languageItems, language, &LanguageItem::language);
    // A language without an item gets defaultSetting.
    Text::SetLanguage((item == languageItems.end() ? defaultSetting : item->setting).letterForms);
}
