#pragma once

#include "engine/draw/Window.h"
#include "engine/input/Pointer.h"

enum class TouchPhase { Began, Moved, Stationary, Ended, Canceled };
NAMES(TouchPhase, Began, Moved, Stationary, Ended, Canceled);

struct Touch {
    int32_t finger = 0;  // the mouse is finger 0 while its button is down
    TouchPhase phase = TouchPhase::Began;
    Vector2 place;  // pixels from the left bottom

    bool IsLifted() const { return phase == TouchPhase::Ended || phase == TouchPhase::Canceled; }
    bool operator==(const Touch&) const = default;
};

/// A component that the keyboard can write into.
struct Typist {
    virtual ~Typist() = default;
    virtual void OnTyped(std::string_view text) = 0;
    /// Again and again while it is held. Key::Back comes once, on its release, and nobody else sees it.
    virtual void OnKey(Key key) = 0;
    virtual void OnPressElsewhere() = 0;
};

/// Fingers and keys, the same from a window and from a script. It stands still within a frame. All places are those of
/// a touch: pixels from the left bottom.
struct Input {
    /// In the order in which they went down. Each phase is seen in some frame, however fast the finger was.
    static std::span<const Touch> Touches();
    /// Of the mouse, or of the finger that moved last.
    static Vector2 PointerPlace();
    /// Notches in this frame, y away from the player.
    static Vector2 Wheel();

    static bool WasReleased(Key key);
    static bool IsHeld(Key key);
    static void SetTypist(Ref<Typist> typist);
    static Ref<Typist> PresentTypist();

    /// What a touch would meet on the canvases as they were last drawn, the front one first.
    static std::vector<Ref<GameObject>> Under(Vector2 place);
    static Ref<GameObject> FrontAt(Vector2 place);
    /// All that some touch might meet, the front one last.
    static std::vector<Ref<GameObject>> AllTouchable();
    /// What clipping has left of something that can be touched. Empty for all else.
    static Rect TouchablePartOf(const GameObject& object);
    /// Some finger, or the mouse, is over something that can be touched.
    static bool IsPointerOverCanvas();
    static bool IsPointerOverCanvas(int32_t finger);
    /// A finger that went down on this object, or below it, is still down.
    static bool IsHeldWithin(const GameObject& object);

    /// Off: presses and drags are let go in the next frame, without a click, and then no pointer hook is called.
    static void SetCanvasInput(bool isOn);
    static bool IsCanvasInputOn();

    // What is fed is seen from the next frame on, in its order.

    static void Feed(Touch touch);
    static void Feed(Key key);  // down and up
    static void Feed(std::string_view typed);
    static void Feed(const WindowEvent& event);
    /// Something was fed that no frame has seen yet.
    static bool IsWaiting();
};

namespace detail {

/// Takes what was fed, and calls the pointer hooks.
void BeginInputFrame();
void ResetInput();

}  // namespace detail
