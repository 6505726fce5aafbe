#pragma once

#include "engine/values/Format.h"
#include "engine/values/TimeSpan.h"

/// `TimeText("{0}D {1:00}H", {3, 7})` is "3D 07H", with the player's own words for days, hours, minutes and seconds.
std::string TimeText(std::string_view format, std::initializer_list<FormatArgument> counts);

/// "05H 09M". The hours are all hours, also above a day.
std::string HoursAndMinutes(TimeSpan left);
/// "05H 09M 33S"
std::string HoursToSeconds(TimeSpan left);
/// "5H 9M 33S", and never below zero.
std::string PlainHoursToSeconds(TimeSpan left);
/// "09:33"
std::string MinutesAndSeconds(TimeSpan left);
/// "05:09:33", within the last hour "09:33". Whole days are left out.
std::string ClockText(TimeSpan left);
