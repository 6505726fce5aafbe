/*
 * Keeps toggles, their looks and their listeners in step. A player's change comes from the Toggle
 * to OnToggled, which stores it, redraws and raises onValueChanged; a switch hears that from its
 * two halves and sets both anew. Setting a value by code redraws without raising onValueChanged,
 * so the switch's Refresh doesn't call itself back through its halves.
 */
#include "client/ui/framework/widgets/Toggles.h"

#include "engine/widgets/Label.h"
#include "engine/widgets/Toggle.h"

COMPONENT(CompGUIToggleItem);
COMPONENT(CompGUIToggleSwitch);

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
    // By now isOn holds the new value, so if the toggle reports this change, OnToggled sees
    // nothing new and stops.
    toggle->Set(isOn);
    (isOn ? onState : offState).Apply();
}

void CompGUIToggleItem::OnToggled(bool isNowOn) {
    if (isNowOn == isOn) return;
    SetIsOn(isNowOn);
    onValueChanged.Raise(this);
}

void CompGUIToggleSwitch::OnAwake() {
    if (!onToggleItem || !offToggleItem) return;
    onToggleItem->onValueChanged.Add(this, &CompGUIToggleSwitch::OnHalfChanged);
    offToggleItem->onValueChanged.Add(this, &CompGUIToggleSwitch::OnHalfChanged);
}

void CompGUIToggleSwitch::OnHalfChanged(Ref<CompGUIToggleItem> half) {
    // A half that goes off says nothing about the choice; the one that comes on decides.
    if (half->IsOn()) OnValueChanged(half == onToggleItem);
}

void CompGUIToggleSwitch::OnValueChanged(bool isNowOn) {
    isOn = isNowOn;
    Refresh();
    onSwith.Raise(isOn);
}

void CompGUIToggleSwitch::Refresh() {
    for (const auto& [half, isChosen] : {std::pair{onToggleItem, isOn}, {offToggleItem, !isOn}}) {
        if (!half) continue;
        // With the chosen half locked, the player can't turn it off and leave both halves off.
        half->toggle->interactable = !isChosen;
        half->SetIsOn(isChosen);
    }
}
