#pragma once

#include "engine/base/Fields.h"

/// What the player wants to hear. Volumes are 0 to 1.
struct JAudioSetting {
    bool master_Total_On = true;  // for the settings screen; playback does not read it
    float master_BGM_Volume = 1;
    bool master_BGM_On = true;
    float master_Effect_Volume = 1;
    bool master_Effect_On = true;

    FIELDS(JAudioSetting, master_Total_On, master_BGM_Volume, master_BGM_On, master_Effect_Volume, master_Effect_On);
};
