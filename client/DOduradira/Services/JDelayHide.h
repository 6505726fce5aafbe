#pragma once

#include "engine/Component.h"

/// Hides its object a while after each time that it was shown.
class JDelayHide : public Component {
public:
    float time = 0;  // real seconds

    void OnEnable() override { _checkTime = time; }
    void OnFrame() override;

private:
    float _checkTime = 0;

    FIELDS(JDelayHide, time);
};
