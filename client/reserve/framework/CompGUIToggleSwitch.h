#pragma once

#include "client/ui/framework/widgets/CompGUIToggleItem.h"
#include "engine/layout/LayoutRole.h"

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
