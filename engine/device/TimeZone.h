#pragma once

#include <memory>
#include <optional>
#include <string>
#include <string_view>

#include "engine/values/DateTime.h"

/// A zone of the system's database, with its daylight saving. For any thread.
class TimeZone {
public:
    static TimeZone Fixed(TimeSpan offset);
    static TimeZone Utc() { return Fixed({}); }
    /// These two ask the system itself. The game asks Clock, which can be replaced.
    static std::optional<TimeZone> Find(std::string_view id);
    static TimeZone OfSystem();

    TimeSpan OffsetAt(DateTime utc) const;
    /// Without daylight saving.
    TimeSpan StandardOffsetAt(DateTime utc) const;
    DateTime ToLocal(DateTime utc) const;
    /// A time that is skipped or repeated counts by the offset before the change.
    DateTime ToUtc(DateTime local) const;

private:
    struct Rules;
    explicit TimeZone(Rules rules);

    std::shared_ptr<const Rules> _rules;
};
