#pragma once

#include "engine/base/Fields.h"
#include "engine/values/DateTime.h"

/// What a notice would say, and when.
struct NotificationData {
    std::string title, text;
    DateTime fireTime;
    FIELDS(NotificationData, title, text, fireTime);
};
