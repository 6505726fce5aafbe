#pragma once

#include "engine/Component.h"
#include "engine/layout/LayoutRole.h"

class Label;
class Toggle;

/// A choice of two, each of which has a look of its own. Only the present one is seen, and a tap turns it over.
class CompGUISettingToggleGroup : public Component, public HasLayoutRole {
public:
    Event<bool> OnValueChanged;

    bool IsOn() const { return _isOn; }
    /// Without the event.
    void SwitchUI(bool isOn);
    void SetState(bool isOn, const std::string& txtOn, const std::string& txtOff, bool invokeEvent);

    LayoutRole RoleInLayout() const override { return LayoutRole::Line; }
    void OnAwake() override;

private:
    bool IsWhole() const { return onToggle && offToggle; }
    void OnTap();

    Ref<Toggle> onToggle, offToggle;
    Ref<Label> TXT_On, TXT_Off;
    bool _isOn = false;

    FIELDS(CompGUISettingToggleGroup, OnValueChanged, onToggle, offToggle, TXT_On, TXT_Off);
    ACTIONS(CompGUISettingToggleGroup, OnTap);
};
