#pragma once

/// Lets the work of every frame happen only every so many seconds. Its due times stay on one grid, however late it is
/// asked, and those that were missed are not made up for.
class UpdateInterval {
public:
    explicit UpdateInterval(float seconds) : interval(seconds) {}

    /// Due at once, as when it was new.
    void Init() { CurrentTime = NextTime = PreviousOnTime = 0; }
    /// Due one interval after this time.
    void Reset(float time) { NextTime = time + interval; }
    bool IsOnTime(float time);

    float CurrentTime = 0;  // when it was last asked
    float NextTime = 0;
    float PreviousOnTime = 0;  // when it last answered true

private:
    float interval;
};
