#pragma once

#include <cstdint>

#include "engine/objects/Routine.h"

/// A handshake: one side raises a signal, and a routine waits for it. It can own a callback, which then falls silent
/// with the routine whose local it is: `Open({&closed, &WaitForSignal::TrueSignal}); co_await closed.Wait();`
class WaitForSignal : public Tracked {
public:
    static constexpr int32_t NONE = 0, TRUE_SIGNAL = 1, FALSE_SIGNAL = -1;

    /// Takes the place of one that is still pending.
    void Signal(bool isTrue = true) { _signal = isTrue ? TRUE_SIGNAL : FALSE_SIGNAL; }
    void TrueSignal() { Signal(true); }
    void FalseSignal() { Signal(false); }
    void Reset() { _signal = _prevSignal = NONE; }

    /// One is pending.
    bool HasSignal() const { return _signal != NONE; }
    /// What has ended the last wait; neither after a time-out.
    bool WasTrueSignal() const { return _prevSignal == TRUE_SIGNAL; }
    bool WasFalseSignal() const { return _prevSignal == FALSE_SIGNAL; }

    /// Until a signal, which it uses up, or until more than `timeout` seconds of game time have passed; 0 is for ever.
    /// A pending signal ends it at once, unless `reset` discards that first.
    Routine Wait(float timeout = 0, bool reset = false);

private:
    int32_t _signal = NONE, _prevSignal = NONE;
};
