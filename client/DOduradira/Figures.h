#pragma once

#include "engine/values/Format.h"
#include "engine/values/TimeSpan.h"

// How the game writes its figures. Who shows a time, a place, a level, an amount or a share finds its form here, so
// that one thing looks the same on every screen.

// What is left of a time, and below zero nothing is. The letters are the player's own words for days, hours, minutes
// and seconds. Where no days stand, the hours are all hours, also above a day.

/// "05H 09M"
std::string HoursAndMinutes(TimeSpan left);
/// "5H 9M"
std::string PlainHoursAndMinutes(TimeSpan left);
/// "05H 09M 33S"
std::string HoursToSeconds(TimeSpan left);
/// "5H 9M 33S"
std::string PlainHoursToSeconds(TimeSpan left);
/// "9M 33S", without the hours
std::string PlainMinutesAndSeconds(TimeSpan left);
/// "09M 33S:45", in the last hour
std::string MinutesToHundredths(TimeSpan left);
/// "05H 09M" until an event ends, "00M 00S" at its end, "00M: 00S" after it
std::string EventTimeText(TimeSpan left);
/// "2D 05H", within the last day "05H 09M"
std::string DaysOrHours(TimeSpan left);
/// "02D 05H 09M", within the last day "05H 09M"
std::string DaysToMinutes(TimeSpan left);
/// "2d 5h", "5h 9m", "9m 33s" or "33s". The texts come in two series: "" for pages, "2" for rows.
std::string TwoUnits(TimeSpan left, std::string_view series = "");

/// "2d ago", "5h ago" or "9m ago"; "1m ago" also within the first minute
std::string TimeAgo(TimeSpan since);

// What is left as a clock

/// "09:33", without the hours
std::string MinutesAndSeconds(TimeSpan left);
/// "05:09:33", within the last hour "09:33". Whole days are left out.
std::string ClockText(TimeSpan left);
/// "09:33:45", without the hours but with hundredths
std::string FastClockText(TimeSpan left);
/// "53:09:33:45"
std::string LongClockText(TimeSpan left);

/// The place in a ranking, or "-" without one.
std::string PlaceText(int64_t rank, std::string_view pattern = "");
/// "1ST", "2ND", "3RD", "4TH", or "-" without a place.
std::string OrdinalText(int64_t rank);
/// "LV.7"
std::string LevelText(const FormatArgument& level);
/// "X25"
std::string TimesText(const FormatArgument& count, std::string_view pattern = "");
/// "12.5%" of 12.5
std::string PercentText(const FormatArgument& percent, std::string_view pattern = "");
