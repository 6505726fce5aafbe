#pragma once

#include "client/DOduradira/JScriptableSingleton.h"

/// The battle's switches and timings.
class InGameConfig : public JScriptableSingleton<InGameConfig> {
public:
    float popupBlurDuration = 0.25f;  // seconds

    FIELDS(InGameConfig, popupBlurDuration);
};
