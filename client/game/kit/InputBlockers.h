#pragma once

#include "engine/Component.h"

class Canvas;

// With these a template takes part in the locks of JTouchInput, without code. The label of the first two is the name
// that their object has when they begin to run.

/// The world feels no finger while it runs.
class JDisallowRayInput : public Component {
public:
    void OnEnable() override;
    void OnDisable() override;

private:
    std::string _label;

    FIELDS(JDisallowRayInput);
};

/// While it runs, the widgets of a canvas keep fingers from the world behind them.
class JAddGraphicRaycaster : public Component {
public:
    /// Whether it lies on such a canvas.
    static bool Covers(const GameObject& object);

    void OnEnable() override;
    void OnDisable() override;

private:
    Ref<Canvas> raycaster;  // none: that of its own object

    FIELDS(JAddGraphicRaycaster, raycaster);
};

/// Its object and all below let fingers through to the world all the same.
class JIgnoreBlockTouch : public Component {
    FIELDS(JIgnoreBlockTouch);
};
