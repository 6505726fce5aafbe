#pragma once

#include "client/net/records/EventInfo.h"
#include "engine/values/OrderedMap.h"

struct Account;

/// Of each calendar that is open to him.
OrderedMap<int32_t, Attendance> AttendanceOf(const Account& account);
