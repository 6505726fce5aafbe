#pragma once

#include "engine/Component.h"
#include "engine/math/Vector.h"

class Animator;

/// A panel that slides up to open and down to close, by a tap or a swipe.
class BottomSheetController : public Component {
public:
    void ToggleSheet();
    /// The height of the list that it shares the room with.
    void SetCollapsed() { SetViewportHeight(collapsedHeight); }
    void SetExpanded() { SetViewportHeight(expandedHeight); }

    bool IsOpen() const { return _isOpen; }

    void OnStart() override;
    void OnPointerDown(const Pointer& pointer) override;
    void OnPointerUp(const Pointer& pointer) override;
    void OnPointerClick(const Pointer& pointer) override;

private:
    void SetViewportHeight(float height) const;
    void ShowIcons() const;

    Ref<Animator> animator;  // has the clips SlideUp and SlideDown
    Ref<GameObject> iconUp, iconDown, scrollViewport;
    float collapsedHeight = 360, expandedHeight = 900;
    float animationCooldown = 0.5f;  // seconds in which it takes no further order
    float dragThreshold = 100;       // units of a swipe

    bool _isOpen = false, _isDraggingScroll = false;
    double _readyAt = 0;

    FIELDS(BottomSheetController, animator, iconUp, iconDown, scrollViewport, collapsedHeight, expandedHeight,
           animationCooldown, dragThreshold);
};
