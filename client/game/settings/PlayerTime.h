#pragma once

#include <string>

#include "engine/values/DateTime.h"

/// With day, month and year in the order of the player's country.
std::string ToStringByCultureInfo(DateTime time);

// Between UTC and the time of the server on which the player was created. DateTime::kMin before the login.
DateTime ToPlayerUtcTime(DateTime localTime);
DateTime ToPlayerLocalTime(DateTime utcTime);
