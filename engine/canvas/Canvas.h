#pragma once

#include "engine/input/Screen.h"
#include "engine/view/Overlay.h"

/// The top of what is drawn in units. It covers the screen, and the world below it is those units from the screen's
/// left bottom. It is drawn after the last camera that sees its object's layer, and after all when there is none.
/// A canvas within another keeps its rectangle.
class Canvas : public Component, public Overlay {
public:
    static constexpr bool kIsCanvas = true;

    /// Later ones are drawn over earlier ones, equal ones as they stand in the tree. One within another is drawn in its
    /// place while this is 0; else in this order, and out of reach of the clipping above it.
    int32_t order = 0;

    /// The topmost canvas at or above an object; empty for what is in the world.
    static Ref<Canvas> TopOf(const GameObject& object);
    /// The upright rectangle around an object as it is seen, in units from the screen's left bottom.
    static Rect RectOf(const GameObject& object);

    Sight Sees() const override;
    void OnEnable() override;
    void OnDisable() override;
    void OnParentChanged() override { CoverScreen(); }

    FIELDS(Canvas, order);

private:
    friend class Canvases;

    void CoverScreen();
};

/// For its object and all below it.
class CanvasGroup : public Component {
public:
    float alpha = 1;
    bool takesInput = true;    // without it, what lies behind is touched
    bool interactable = true;  // without it, controls look and act as if their own flag were off

    FIELDS(CanvasGroup, alpha, takesInput, interactable);
};

/// What a frame does with all running canvases.
class Canvases {
public:
    static void CoverScreen();
    /// Calls the arrangers that are due. True if there was one.
    static bool Arrange();
    /// One whole picture, cameras included. It also notes what can be touched.
    static void Draw();
};
