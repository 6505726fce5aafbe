#pragma once

#include <mutex>

#include "engine/device/Clock.h"

/// A clock for tests and scripts, which stands still until it is moved. For any thread.
class ManualClock final : public ClockSource {
public:
    explicit ManualClock(DateTime utcNow, TimeZone zone = TimeZone::Utc());

    /// As a user would set it: stopwatches don't notice.
    void Set(DateTime utcNow);
    /// Time passes, for stopwatches too.
    void Advance(double seconds);
    void SetZone(TimeZone zone);

    DateTime UtcNow() override;
    double SteadySeconds() override;
    TimeZone Zone() override;

private:
    std::mutex _mutex;  // guards all below
    DateTime _utcNow;
    TimeSpan _passed;
    TimeZone _zone;
};
