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
