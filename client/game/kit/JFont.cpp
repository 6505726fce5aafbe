#include "client/game/kit/JFont.h"

#include <algorithm>

#include "client/DOduradira/DOduradiraConfig.h"
#include "client/data/tables/system/eLanguage.h"
#include "engine/draw/Text.h"

COMPONENT(JFont);

void JFont::OnCreated() {
    SystemLanguage language = SystemLanguage::Unknown;
    ParseValue(PrintValue(DOduradiraConfig::Language()), language);
    const auto item = std::ranges::find(languageItems, language, &LanguageItem::language);
    Text::SetLanguage((item == languageItems.end() ? defaultSetting : item->setting).letterForms);
}
