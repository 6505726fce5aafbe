#pragma once

#include "client/DOduradira/Services/JAudioSetting.h"
#include "engine/Component.h"

class CompGUISetting;
class CompGUISettingLanguage;
class CompGUISettingToggleGroup;
class Label;

/// Sound, vibration and language.
class CompGUISettingEnvironment : public Component {
public:
    void Init(Ref<CompGUISetting> popup) { settingManager = popup; }

    void OnAwake() override;

private:
    void SetLocales();
    void OnTotalToggle(bool isOn);
    void OnBGMToggle(bool isOn);
    void OnEffectToggle(bool isOn);
    /// The master switch is on with both, off with neither, and else as it was.
    void FollowBoth(bool isOn);

    Ref<Label> TXT_Total, TXT_BGM, TXT_Effect, TXT_Vibration, TXT_Language;
    Ref<CompGUISettingToggleGroup> totalToggleGroup, bgmToggleGroup, effectToggleGroup, vibrationToggleGroup;
    Ref<CompGUISettingLanguage> languageSetting;

    Ref<CompGUISetting> settingManager;
    JAudioSetting _jAudioSetting;  // a copy, which is applied whole

    FIELDS(CompGUISettingEnvironment, TXT_Total, TXT_BGM, TXT_Effect, TXT_Vibration, TXT_Language, totalToggleGroup,
           bgmToggleGroup, effectToggleGroup, vibrationToggleGroup, languageSetting);
};
