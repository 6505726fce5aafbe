/*
 * Shows a subclass's boolean on two toggles and writes back the meaning of whichever becomes
 * checked.
 */
#include "client/reserve/game/TwoToggles.h"

#include "engine/widgets/Toggle.h"

COMPONENT(TwoToggles);

void TwoToggles::OnStart() {
    // Set before the handlers are added, so showing the value can't call SetValue through them.
    Check(Value());
    Wire(onToggle, true);
    Wire(offToggle, false);
}

void TwoToggles::Check(bool isOn) const {
    if (onToggle) onToggle->Set(isOn);
    if (offToggle) offToggle->Set(!isOn);
}

void TwoToggles::Wire(const Ref<Toggle>& toggle, bool meaning) {
    if (!toggle) return;
    toggle->onChange.Add(this, [this, meaning](bool isNowChecked) {
        if (isNowChecked) SetValue(meaning);
    });
}
