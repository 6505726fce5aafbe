/*
 * Keeps `isOn`, the toggle and the look in step. Changes from the toggle raise `onValueChanged`,
 * while those through SetIsOn stay silent.
 */
#include "client/ui/framework/widgets/CompGUIToggleItem.h"

#include "engine/widgets/Label.h"
#include "engine/widgets/Toggle.h"

COMPONENT(CompGUIToggleItem);

void CompGUIToggleItem::OnStart() {
    toggle->onChange.Add(this, &CompGUIToggleItem::OnToggled);
    Refresh();
}

void CompGUIToggleItem::SetIsOn(bool isNowOn) {
    isOn = isNowOn;
    Refresh();
}

void CompGUIToggleItem::Refresh() {
    if (nameText && !toggleName.empty()) nameText->text = toggleName;
    toggle->Set(isOn);
    (isOn ? onState : offState).Apply();
}

void CompGUIToggleItem::OnToggled(bool isNowOn) {
    // Also ends a change that Refresh itself causes through `toggle->Set`, since SetIsOn stores
    // `isOn` first.
    if (isNowOn == isOn) return;
    SetIsOn(isNowOn);
    onValueChanged.Raise(this);
}
