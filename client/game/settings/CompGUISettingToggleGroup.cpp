#include "client/game/settings/CompGUISettingToggleGroup.h"

#include "client/ui/framework/Parts.h"
#include "engine/widgets/Toggle.h"

COMPONENT(CompGUISettingToggleGroup);

void CompGUISettingToggleGroup::OnAwake() { SwitchUI(onToggle->IsOn()); }

void CompGUISettingToggleGroup::SwitchUI(bool isOn) {
    _isOn = isOn;
    onToggle->SetSilently(isOn);
    offToggle->SetSilently(false);
    Show(onToggle, isOn);
    Show(offToggle, !isOn);
}

void CompGUISettingToggleGroup::SetState(bool isOn, const std::string& txtOn, const std::string& txtOff,
                                         bool invokeEvent) {
    SwitchUI(isOn);
    if (invokeEvent) OnValueChanged.Raise(isOn);
    Write(TXT_On, txtOn);
    Write(TXT_Off, txtOff);
}

void CompGUISettingToggleGroup::OnTap() {
    SwitchUI(!_isOn);
    OnValueChanged.Raise(_isOn);
}
