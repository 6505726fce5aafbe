/*
 * Checks for a signal once a frame until one comes or time runs out.
 */
#include "client/DOduradira/Util/WaitForSignal.h"

#include "engine/objects/Waits.h"

Routine WaitForSignal::Wait(float timeout, bool reset) {
    if (reset) Reset();
    for (float elapsed = 0; !HasSignal() && (timeout <= 0 || elapsed <= timeout); elapsed += Time::Delta()) {
        co_await NextFrame();
    }
    // After a time-out this stores NONE, which makes both Was queries false.
    _prevSignal = std::exchange(_signal, NONE);
}
