#pragma once

#include "client/DOduradira/JCoreSingleton.h"

/// Tells the publisher what players do.
class JAnalytics : public JCoreSingleton<JAnalytics> {
    FIELDS(JAnalytics);
};
