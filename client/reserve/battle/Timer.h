#pragma once

#include "engine/base/Fields.h"

/// Is on time after its delay and then once in each interval, but never twice for one update.
struct Timer {
    float delay = 0, interval = 0;  // seconds
    float time = 0;
    bool isOnTime = false;

    void Init() {
        time = interval - delay;
        Update(0);
    }

    void Update(float deltaTime) {
        time += deltaTime;
        isOnTime = time >= interval;
        if (isOnTime) time -= interval;
    }

    FIELDS(Timer, delay, interval, time, isOnTime);
};
