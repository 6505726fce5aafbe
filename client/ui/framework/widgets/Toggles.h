#pragma once

#include "client/ui/framework/states/GUIState.h"
#include "engine/layout/LayoutRole.h"

class Label;
class Toggle;

/// A choice with a name, and a look for on and for off.
class CompGUIToggleItem : public Component, public HasLayoutRole {
public:
    Ref<Toggle> toggle;
    std::string toggleName;                        // without one its label is left alone
    Event<Ref<CompGUIToggleItem>> onValueChanged;  // only when the player has changed it

    bool IsOn() const { return isOn; }
    void SetIsOn(bool isNowOn);
    void Refresh();

    LayoutRole RoleInLayout() const override { return LayoutRole::Control; }
    void OnStart() override;

private:
    void OnToggled(bool isNowOn);

    Ref<Label> nameText;
    GUIState onState, offState;
    bool isOn = false;

    FIELDS(CompGUIToggleItem, toggle, nameText, onState, offState, toggleName, isOn, onValueChanged);
};

/// On and off side by side. The half that is chosen can't be pressed.
class CompGUIToggleSwitch : public Component, public HasLayoutRole {
public:
    bool isOn = false;  // whoever sets it says Refresh
    Event<bool> onSwith;

    /// Tells onSwith, also of the value that it has.
    void OnValueChanged(bool isNowOn);
    void Refresh();

    LayoutRole RoleInLayout() const override { return LayoutRole::Control; }
    void OnAwake() override;
    void OnStart() override { Refresh(); }

private:
    void OnHalfChanged(Ref<CompGUIToggleItem> half);

    Ref<CompGUIToggleItem> onToggleItem, offToggleItem;

    FIELDS(CompGUIToggleSwitch, onToggleItem, offToggleItem, isOn, onSwith);
};
