#pragma once

#include "engine/base/Fields.h"

/// Plays music and effects.
class JAudio {
public:
    /// The player's choice. Volumes are 0 to 1.
    struct JAudioSetting {
        bool master_Total_On = true;
        float master_BGM_Volume = 1;
        bool master_BGM_On = true;
        float master_Effect_Volume = 1;
        bool master_Effect_On = true;
        FIELDS(JAudioSetting, master_Total_On, master_BGM_Volume, master_BGM_On, master_Effect_Volume,
               master_Effect_On);
    };
};
