#include "engine/device/ManualClock.h"

#include <cmath>

ManualClock::ManualClock(DateTime utcNow, TimeZone zone) : _utcNow(utcNow), _zone(std::move(zone)) {}

void ManualClock::Set(DateTime utcNow) {
    const std::lock_guard lock(_mutex);
    _utcNow = utcNow;
}

void ManualClock::Advance(double seconds) {
    const auto span = TimeSpan::FromTicks(std::llround(seconds * TimeSpan::kTicksPerSecond));
    const std::lock_guard lock(_mutex);
    _utcNow += span;
    _passed += span;
}

void ManualClock::SetZone(TimeZone zone) {
    const std::lock_guard lock(_mutex);
    _zone = std::move(zone);
}

DateTime ManualClock::UtcNow() {
    const std::lock_guard lock(_mutex);
    return _utcNow.WithKind(DateTimeKind::Utc);
}

double ManualClock::SteadySeconds() {
    const std::lock_guard lock(_mutex);
    return _passed.TotalSeconds();
}

TimeZone ManualClock::Zone() {
    const std::lock_guard lock(_mutex);
    return _zone;
}
