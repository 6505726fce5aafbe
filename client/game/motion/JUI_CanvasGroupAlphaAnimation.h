#pragma once

#include "client/game/motion/JTransNormalTime.h"

class CanvasGroup;

/// Shows its start whenever it is stopped.
class JUI_CanvasGroupAlphaAnimation : public JTransNormalTime {
public:
    bool initNormalizedTimeOnEnable = true;  // and when it is enabled
    float start = 0, end = 0;
    Curve curve = Curve::EaseInOut(0, 0, 1, 1);
    Ref<CanvasGroup> canvasGroup;

    void Stop() override;
    void OnEnable() override;

protected:
    void DoUpdate_Main(float t) override;

    FIELDS(JUI_CanvasGroupAlphaAnimation, initNormalizedTimeOnEnable, start, end, curve, canvasGroup);
};
