#pragma once

#include "engine/device/TimeZone.h"

/// The device's own clock, which its user may have set to anything. For any thread.
struct Clock {
    static DateTime UtcNow();
    static DateTime LocalNow();
    static TimeZone Zone();
    /// The one in force now.
    static TimeSpan Offset();
    /// Without daylight saving.
    static TimeSpan StandardOffset();
};

class ClockSource {
public:
    static ClockSource& Real();
    virtual ~ClockSource() = default;
    virtual DateTime UtcNow() = 0;
    /// Since any moment; never goes back.
    virtual double SteadySeconds() = 0;
    virtual TimeZone Zone() = 0;
};
