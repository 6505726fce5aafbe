/*
 * Finds the occurrences of a repeating hour around a given time. GetThisTime moves the time to the
 * occurrence within its own day, week or month; the previous and next ones compare the time with
 * that and step a whole period only if it lies on the wrong side or is equal.
 */
#include "client/DOduradira/SharedWithServer/Define/RepeatDateTime.h"

#include <algorithm>

namespace {

DateTime AddDays(DateTime time, int32_t days) { return time.AddTicks(days * TimeSpan::kTicksPerDay); }

DateTime AddPeriods(DateTime time, const RepeatDateTime& repeat, int32_t count) {
    switch (repeat.repeatDateType) {
        case RepeatDateType::Daily: return AddDays(time, count);
        case RepeatDateType::Weekly: return AddDays(time, 7 * count);
        // With dayOfMonth 31, a month after 28 February is 28 March, which GetThisTime moves to
        // the 31st.
        case RepeatDateType::Monthly: return repeat.GetThisTime(time.AddMonths(count));  // undoes a clipped day
        case RepeatDateType::None: break;
    }
    return time;
}

}  // namespace

DateTime RepeatDateTime::GetThisTime(DateTime time) const {
    if (time == DateTime::kMin) return DateTime::kMin;
    // On a Wednesday (3) with dayOfWeek 1 this adds 1 - 3 = -2 days. The result may lie in another
    // month or year, so both are read only afterwards.
    if (repeatDateType == RepeatDateType::Weekly) time = AddDays(time, dayOfWeek - int32_t(time.Weekday()));
    const int32_t lastDay = DateTime::DaysInMonth(time.Year(), time.Month());
    const int32_t day = repeatDateType == RepeatDateType::Monthly ? std::clamp(dayOfMonth, 1, lastDay) : time.Day();
    return {time.Year(), time.Month(), day, std::clamp(timeOfDay, 0, 23)};
}

DateTime RepeatDateTime::Get_PrevTime(DateTime time) const {
    if (time == DateTime::kMin) return time;
    const DateTime thisTime = GetThisTime(time);
    return time > thisTime ? thisTime : AddPeriods(thisTime, *this, -1);
}

DateTime RepeatDateTime::Get_NextTime(DateTime time) const {
    const DateTime thisTime = GetThisTime(time);
    return time < thisTime ? thisTime : AddPeriods(thisTime, *this, 1);
}
