#pragma once

#include "client/DOduradira/JCoreSingleton.h"
#include "engine/device/SystemLanguage.h"

/// Chooses the fonts that step in for letters which the game's own lack. The engine has a chain of them for each
/// script; what is left to choose is the hand in which Chinese letters are written. A change of the player's language
/// counts from the next start or reset.
class JFont : public JCoreSingleton<JFont> {
public:
    struct Setting {
        std::string letterForms;  // as Text::SetLanguage takes them
        FIELDS(Setting, letterForms);
    };

    struct LanguageItem {
        SystemLanguage language = SystemLanguage::Unknown;
        Setting setting;
        FIELDS(LanguageItem, language, setting);
    };

private:
    void OnCreated() override;

    Setting defaultSetting;
    std::vector<LanguageItem> languageItems;

    FIELDS(JFont, defaultSetting, languageItems);
};
