/*
 * Waits for the moment that OnEnable has set, then vibrates once and clears it.
 */
#include "client/reserve/framework/PointerRelays.h"

#include "client/DOduradira/Util/Device/Vibration.h"

COMPONENT(JUI_ButtonEvent);
COMPONENT(JUI_DragEvent);
COMPONENT(JVibrator);

void JVibrator::Vibrate() { Vibration::Vibrate(); }

void JVibrator::OnFrame() {
    if (!_start || Time::Game() < *_start) return;
    _start.reset();
    Vibrate();
}
