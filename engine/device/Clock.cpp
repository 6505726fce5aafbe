/*
 * Reads the time and the zone through the ClockSource that Outside yields, and derives local time
 * and offsets from these two.
 */
#include "engine/device/Clock.h"

#include <ctime>

#include "engine/device/Outside.h"

namespace {

class SystemClock final : public ClockSource {
    DateTime UtcNow() override {
        const timespec now = Read(CLOCK_REALTIME);
        // A tick is 100 nanoseconds, so 1,500,000 nanoseconds become 15,000 ticks; what is left
        // below a tick is dropped.
        return DateTime::FromUnixSeconds(now.tv_sec).AddTicks(now.tv_nsec / 100).WithKind(DateTimeKind::Utc);
    }

    double SteadySeconds() override {
        const timespec now = Read(CLOCK_BOOTTIME);  // which runs on while the machine sleeps
        return double(now.tv_sec) + double(now.tv_nsec) / 1e9;
    }

    TimeZone Zone() override {
        // The system is asked once, at the first call, and the zone then holds for the whole run.
        static const TimeZone& zone = *new TimeZone(TimeZone::OfSystem());
        return zone;
    }

    static timespec Read(clockid_t clock) {
        timespec now{};
        clock_gettime(clock, &now);
        return now;
    }
};

}  // namespace

ClockSource& ClockSource::Real() {
    static ClockSource& clock = *new SystemClock;
    return clock;
}

DateTime Clock::UtcNow() { return Outside<ClockSource>().UtcNow(); }
DateTime Clock::LocalNow() { return Zone().ToLocal(UtcNow()); }
TimeZone Clock::Zone() { return Outside<ClockSource>().Zone(); }
// The offset depends on the moment, since daylight saving may change it.
TimeSpan Clock::Offset() { return Zone().OffsetAt(UtcNow()); }
TimeSpan Clock::StandardOffset() { return Zone().StandardOffsetAt(UtcNow()); }
