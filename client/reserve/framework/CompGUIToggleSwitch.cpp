/*
 * Keeps two toggle items opposite to each other and raises one event with the chosen side. The
 * value is stored first, then both halves are redrawn, then the event goes out, so listeners find
 * isOn up to date.
 */
#include "client/reserve/framework/CompGUIToggleSwitch.h"

#include "client/ui/framework/widgets/CompGUIToggleItem.h"
#include "engine/widgets/Toggle.h"

COMPONENT(CompGUIToggleSwitch);

void CompGUIToggleSwitch::OnAwake() {
    if (!onToggleItem || !offToggleItem) return;
    onToggleItem->onValueChanged.Add(this, &CompGUIToggleSwitch::OnHalfChanged);
    offToggleItem->onValueChanged.Add(this, &CompGUIToggleSwitch::OnHalfChanged);
}

void CompGUIToggleSwitch::OnHalfChanged(Ref<CompGUIToggleItem> half) {
    // A report from a half that is off is passed over. Otherwise the on half gives true, the off
    // half false.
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
        half->toggle->interactable = !isChosen;
        half->SetIsOn(isChosen);
    }
}
