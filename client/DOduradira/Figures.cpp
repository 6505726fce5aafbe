/*
 * Turns times, ranks, levels and amounts into the texts that screens show. Most times go through
 * one formatter that offers every unit as a numbered argument, so a form is just a pattern that
 * picks some of them. Forms with unit words add a second step, which swaps single letters for the
 * player's words. Others take a whole sentence from the string tables and hand it the counts.
 */
#include "client/DOduradira/Figures.h"

#include <algorithm>

#include "client/DOduradira/SharedWithServer/Define/StringId/common.h"
#include "client/DOduradira/SharedWithServer/Define/StringId/interface_friends.h"
#include "client/DOduradira/SharedWithServer/Define/StringId/interface_general.h"
#include "client/DOduradira/Text.h"

namespace {

/// {0} are days, {1} the hours of the day, {2} all hours, {3} minutes, {4} seconds, {5} hundredths of a second.
std::string Clock(std::string_view format, TimeSpan left) {
    // Cut off at zero first, so that no unit can come out negative.
    left = std::max(left, TimeSpan());
    // For 1 day, 2 hours, 3 minutes and 4.56 seconds the arguments are 1, 2, 26, 3, 4 and 56. The
    // hours in total are cut to a whole number, not rounded.
    return Format(format, {left.Days(), left.Hours(), int64_t(left.TotalHours()), left.Minutes(), left.Seconds(),
                           left.Milliseconds() / 10});
}

/// A clock with words for the units.
std::string Words(std::string_view format, TimeSpan left) {
    static constexpr std::pair<char, std::string_view> kUnits[] = {{'D', StringId::Str_Table_Days},
                                                                   {'H', StringId::Str_Table_Hours},
                                                                   {'M', StringId::Str_Table_Minutes},
                                                                   {'S', StringId::Str_Table_Seconds}};
    std::string text;
    // The figures are filled in before letters are looked up, so the D of "{2:D2}" is gone by
    // then. The words go into a separate text and are not searched again, so a word may itself
    // contain D, H, M or S. In a pattern, though, each of these capitals outside the braces
    // becomes a word.
    for (const char letter : Clock(format, left)) {
        const auto* unit = std::ranges::find(kUnits, letter, [](const auto& one) { return one.first; });
        text += unit == std::end(kUnits) ? std::string(1, letter) : Text(unit->second);
    }
    return text;
}

}  // namespace

std::string HoursAndMinutes(TimeSpan left) { return Words("{2:D2}H {3:D2}M", left); }
std::string PlainHoursAndMinutes(TimeSpan left) { return Words("{2}H {3}M", left); }
std::string HoursToSeconds(TimeSpan left) { return Words("{2:D2}H {3:D2}M {4:D2}S", left); }
std::string PlainHoursToSeconds(TimeSpan left) { return Words("{2}H {3}M {4}S", left); }
std::string PlainMinutesAndSeconds(TimeSpan left) { return Words("{3}M {4}S", left); }
std::string MinutesToHundredths(TimeSpan left) { return Words("{3:D2}M {4:D2}S:{5:D2}", left); }
// The last minute before the end already reads "00H 00M", as 40 seconds have no full minute. At
// and after the end the pattern has no arguments, and the two cases differ only in the colon.
std::string EventTimeText(TimeSpan left) {
    return left > TimeSpan() ? HoursAndMinutes(left) : Words(left < TimeSpan() ? "00M: 00S" : "00M 00S", left);
}
// The switch comes at a full day: 24 hours give "1D 00H", one second less gives "23H 59M".
std::string DaysOrHours(TimeSpan left) { return left.Days() > 0 ? Words("{0}D {1:D2}H", left) : HoursAndMinutes(left); }
std::string DaysToMinutes(TimeSpan left) {
    return left.Days() > 0 ? Words("{0:D2}D {1:D2}H {3:D2}M", left) : HoursAndMinutes(left);
}

std::string TwoUnits(TimeSpan left, std::string_view series) {
    // The id is taken by value, so that the series is appended to a copy and not to the constant.
    const auto text = [series](std::string id, auto... counts) { return Text(id.append(series), counts...); };
    // The largest unit that is not zero decides, and what is smaller than the second unit is
    // dropped: 2 days, 5 hours and 59 minutes show 2 and 5.
    if (left.Days() > 0) return text(StringId::Str_Format_RemainTimeDayHour, left.Days(), left.Hours());
    if (left.Hours() > 0) return text(StringId::Str_Format_RemainTimeHourMin, left.Hours(), left.Minutes());
    if (left.Minutes() > 0) return Text(StringId::Str_Format_RemainTimeMinSecond, left.Minutes(), left.Seconds());
    // A negative time fails all the checks above and ends here as 0 seconds.
    return Text(StringId::Str_Format_RemainTimeSecond, std::max(left.Seconds(), 0));
}

// Rounded down to one unit, so 47 hours are 1 day. A time in the future also comes out as 1
// minute.
std::string TimeAgo(TimeSpan since) {
    if (since.Days() > 0) return Text(StringId::Str_ActivityLog_TimeText_Day, since.Days());
    if (since.Hours() > 0) return Text(StringId::Str_ActivityLog_TimeText_Hour, since.Hours());
    return Text(StringId::Str_ActivityLog_TimeText_Minute, std::max(since.Minutes(), 1));
}

std::string MinutesAndSeconds(TimeSpan left) { return Clock("{3:D2}:{4:D2}", left); }
std::string ClockText(TimeSpan left) {
    return left.Hours() > 0 ? Clock("{1:D2}:{3:D2}:{4:D2}", left) : MinutesAndSeconds(left);
}
std::string FastClockText(TimeSpan left) { return Clock("{3:D2}:{4:D2}:{5:D2}", left); }
std::string LongClockText(TimeSpan left) { return Clock("{2:D2}:{3:D2}:{4:D2}:{5:D2}", left); }

std::string PlaceText(int64_t rank, std::string_view pattern) { return rank > 0 ? FormatValue(rank, pattern) : "-"; }
// The ids of the first three places are put together from the number, Str_Table_Place1 to
// Str_Table_Place3, so a search for those names does not lead here.
std::string OrdinalText(int64_t rank) {
    if (rank < 1) return "-";
    // As designed: 21TH and 121TH, since only the first three places have endings of their own.
    return rank <= 3 ? Text("Str_Table_Place" + std::to_string(rank)) : Text(StringId::Str_Table_PlaceNumber, rank);
}
std::string LevelText(const FormatArgument& level) { return "LV." + FormatValue(level); }
std::string TimesText(const FormatArgument& count, std::string_view pattern) {
    return "X" + FormatValue(count, pattern);
}
std::string PercentText(const FormatArgument& percent, std::string_view pattern) {
    return FormatValue(percent, pattern) + "%";
}
