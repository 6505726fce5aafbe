/*
 * Counts down in unscaled time and switches the object off below zero.
 */
#include "client/DOduradira/Services/JDelayHide.h"

COMPONENT(JDelayHide);

void JDelayHide::OnFrame() {
    _checkTime -= Time::UnscaledDelta();
    if (_checkTime < 0) Object().SetActive(false);
}
