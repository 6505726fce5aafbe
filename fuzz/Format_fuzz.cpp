#include "engine/values/Format.h"

#include "engine/values/BigInt.h"
#include "engine/values/DateTime.h"
#include "fuzz/Fuzz.h"

FUZZ(Format) {
    try {
        Format(input, {INT64_MIN, 999.995, -1.5e-7f, 1.7e308, BigInt::Pow(10, 30), DateTime::kMax, TimeSpan::kMin, "용",
                       DayOfWeek::Friday, 0});
    } catch (const FormatError&) {
        // The one answer that a bad format may get.
    }
}
