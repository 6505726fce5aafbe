#pragma once

// Neither does anything while the player has switched vibration off.

struct Vibration {
    /// The system's short one.
    static void Vibrate();
};

struct QVVibration {
    /// Milliseconds, and a power from 0 to 1. Android knows no sharpness.
    static void Vibrate(float duration, float power, float sharpness);
};
