#pragma once

#include "engine/Component.h"

/// Lets rewards fly to their counters.
class CompGUIGetBossReward : public Component {
public:
    Ref<GameObject> createPoint;  // where they start

    FIELDS(CompGUIGetBossReward, createPoint);
};
