/*
 * Keeps one bool and shows it by two toggles, one visible at a time. SetState is for code and
 * raises the event only on request, while OnTap turns the value over and then raises it.
 */
#include "client/game/settings/CompGUISettingToggleGroup.h"

#include "client/ui/framework/Parts.h"
#include "engine/base/Log.h"
#include "engine/values/Format.h"
#include "engine/widgets/Toggle.h"

COMPONENT(CompGUISettingToggleGroup);

void CompGUISettingToggleGroup::OnAwake() {
    if (IsWhole()) return SwitchUI(onToggle->IsOn());
    Log::Error(Format("[{0}] onToggle 또는 offToggle이 할당되지 않았습니다.", {Object().name}));
}

void CompGUISettingToggleGroup::SwitchUI(bool isOn) {
    // Stored before the check, so IsOn answers rightly even if a toggle is missing.
    _isOn = isOn;
    if (!IsWhole()) return;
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
    if (!IsWhole()) return;
    SwitchUI(!_isOn);
    OnValueChanged.Raise(_isOn);
}
