#pragma once

#include "engine/Component.h"
#include "engine/math/Rect.h"

class CanvasGroup;

/// For what a label that follows somebody over the field has to say: it stays whole on the screen, off its edges, and
/// below the banners of the HUD, which hang in front of it. With a CanvasGroup it waits, unseen, while it would cover
/// another.
class StaysInSight : public Component {
public:
    Vector2 banners;       // their room at the upper left corner
    float lowest = -1000;  // where its lower edge may lie at least, in units above the screen's middle
    bool canWait = false;  // until all others there have gone; else the earlier one stays

    void OnAwake() override;
    void OnEnable() override;
    void OnDisable() override;
    void OnLateFrame() override;

private:
    bool IsFree() const;

    Vector2 _home;
    Rect _place;
    Ref<CanvasGroup> _group;

    FIELDS(StaysInSight, banners, lowest, canWait);
};
