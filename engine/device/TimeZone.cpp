#include "engine/device/TimeZone.h"

#include <absl/time/time.h>

struct TimeZone::Rules : absl::TimeZone {};

namespace {

/// What a clock on the wall reads.
absl::CivilSecond ToCivil(DateTime time) { return absl::CivilSecond(1970, 1, 1) + time.UnixSeconds(); }
absl::Time ToInstant(DateTime utc) { return absl::FromCivil(ToCivil(utc), absl::UTCTimeZone()); }

}  // namespace

TimeZone::TimeZone(Rules rules) : _rules(std::make_shared<Rules>(rules)) {}

TimeZone TimeZone::Fixed(TimeSpan offset) { return TimeZone(Rules{absl::FixedTimeZone(int(offset.TotalSeconds()))}); }

std::optional<TimeZone> TimeZone::Find(std::string_view id) {
    Rules rules;
    if (!absl::LoadTimeZone(std::string(id), &rules)) return std::nullopt;
    return TimeZone(rules);
}

TimeZone TimeZone::OfSystem() { return TimeZone(Rules{absl::LocalTimeZone()}); }

TimeSpan TimeZone::OffsetAt(DateTime utc) const { return TimeSpan::FromSeconds(_rules->At(ToInstant(utc)).offset); }

TimeSpan TimeZone::StandardOffsetAt(DateTime utc) const {
    // The database does not say how much is saved, so look for the last month in which nothing was.
    for (int months = 0; months < 12; ++months) {
        const auto then = _rules->At(ToInstant(utc) - months * absl::Hours(30 * 24));
        if (!then.is_dst) return TimeSpan::FromSeconds(then.offset);
    }
    return OffsetAt(utc);
}

DateTime TimeZone::ToLocal(DateTime utc) const { return (utc + OffsetAt(utc)).WithKind(DateTimeKind::Local); }

DateTime TimeZone::ToUtc(DateTime local) const {
    const double offset = absl::ToDoubleSeconds(ToInstant(local) - _rules->At(ToCivil(local)).pre);
    return local.AddSeconds(-offset).WithKind(DateTimeKind::Utc);
}
