/*
 * Binds the switches for sound and vibration to their settings. The three audio switches edit one
 * shared JAudioSetting, which goes to JAudio as a whole after each change, while vibration is
 * written straight to its preference. The total switch sets music and effects alike, and these two
 * in turn move the total switch through FollowBoth once they agree.
 */
#include "client/game/settings/CompGUISettingEnvironment.h"

#include "client/DOduradira/Services/JAudio.h"
#include "client/DOduradira/SharedWithServer/Define/StringId/interface_settings.h"
#include "client/DOduradira/Text.h"
#include "client/game/settings/CompGUISettingLanguage.h"
#include "client/game/settings/CompGUISettingToggleGroup.h"
#include "client/game/settings/UserSettings.h"
#include "client/ui/framework/Parts.h"

COMPONENT(CompGUISettingEnvironment);

void CompGUISettingEnvironment::OnAwake() {
    // Must come before the wiring, which reads the first state of the switches from this copy.
    _jAudioSetting = JAudio::AudioSetting();
    // Draws the stored state first and adds the handler after it, so that opening the page is not
    // taken for a change by the player.
    const auto wire = [this](const Ref<CompGUISettingToggleGroup>& group, bool isOn, auto handler) {
        group->SetState(isOn, "ON", "OFF", false);
        group->OnValueChanged.Add(this, handler);
    };
    wire(totalToggleGroup, _jAudioSetting.master_Total_On, &CompGUISettingEnvironment::OnTotalToggle);
    wire(bgmToggleGroup, _jAudioSetting.master_BGM_On, &CompGUISettingEnvironment::OnBGMToggle);
    wire(effectToggleGroup, _jAudioSetting.master_Effect_On, &CompGUISettingEnvironment::OnEffectToggle);
    wire(vibrationToggleGroup, UserSettings::useVibration.Value(),
         [](bool isOn) { UserSettings::useVibration.SetValue(isOn); });
    SetLocales();
}

void CompGUISettingEnvironment::SetLocales() {
    Write(TXT_Total, Text(StringId::Str_UI_Setting_Environment_Total));
    Write(TXT_BGM, Text(StringId::Str_UI_Setting_Environment_BGM));
    Write(TXT_Effect, Text(StringId::Str_UI_Setting_Environment_Effect));
    Write(TXT_Vibration, Text(StringId::Str_UI_Setting_Environment_Vibration));
    Write(TXT_Language, Text(StringId::Str_UI_Setting_Environment_Language));
}

void CompGUISettingEnvironment::OnTotalToggle(bool isOn) {
    // The states that music and effects had before are not kept: switching the total off and on
    // again leaves both on.
    _jAudioSetting.master_Total_On = _jAudioSetting.master_BGM_On = _jAudioSetting.master_Effect_On = isOn;
    bgmToggleGroup->SetState(isOn, "ON", "OFF", false);
    effectToggleGroup->SetState(isOn, "ON", "OFF", false);
    JAudio::Instance()->Apply_JAudioSetting(_jAudioSetting);
}

void CompGUISettingEnvironment::OnBGMToggle(bool isOn) {
    _jAudioSetting.master_BGM_On = isOn;
    FollowBoth(isOn);
}

void CompGUISettingEnvironment::OnEffectToggle(bool isOn) {
    _jAudioSetting.master_Effect_On = isOn;
    FollowBoth(isOn);
}

// Called after the caller has stored its own switch, so when both are equal `isOn` is the value of
// both. From all on, music off leaves the total on, because the two differ; effects off as well
// then turns it off. The setting is applied in either case, since one of the two has changed.
void CompGUISettingEnvironment::FollowBoth(bool isOn) {
    if (_jAudioSetting.master_BGM_On == _jAudioSetting.master_Effect_On) {
        _jAudioSetting.master_Total_On = isOn;
        totalToggleGroup->SetState(isOn, "ON", "OFF", false);
    }
    JAudio::Instance()->Apply_JAudioSetting(_jAudioSetting);
}
