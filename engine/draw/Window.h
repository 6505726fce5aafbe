#pragma once

#include <optional>
#include <string>

#include "engine/base/Names.h"
#include "engine/math/Rect.h"

/// The keys that mean something; letters come as typed text.
enum class Key { Back, Enter, Erase, Control, Shift, Delete, Tab, Left, Right, Up, Down, Home, End, Copy, Cut, Paste };
NAMES(Key, Back, Enter, Erase, Control, Shift, Delete, Tab, Left, Right, Up, Down, Home, End, Copy, Cut, Paste);

struct WindowEvent {
    enum class Kind {
        PointerDown,
        PointerMove,  // of the mouse also while its button is up
        PointerUp,
        Wheel,
        KeyDown,  // again and again while it is held
        KeyUp,
        Typed,
        Resized,  // Draw::ScreenSize() is the new one already
        FocusGained,
        FocusLost,
        Minimised,
        Restored,
        Closed,  // the player asks for it; the window is still there
    };
    static constexpr int32_t kMouse = -1;

    Kind kind;
    int32_t finger = kMouse;  // fingers count from 0
    Vector2 place;            // pixels, y down
    Vector2 turned;           // notches of the wheel, y away from the player
    Key key = Key::Back;
    std::string text;
};

/// The window that `Draw::Open` has opened. Without one there are no events, and the clipboard is the program's own.
/// The environment's DRAW_WITH, "processor" or "loops", says who fills it; else a real graphics processor is preferred.
struct Window {
    static bool IsOpen();
    /// Whether the last `Draw::Show` has waited for the display, so that the main loop need not sleep.
    static bool KeepsPace();
    static std::optional<WindowEvent> NextEvent();

    /// Text is typed only between these. A keyboard or a list of suggestions leaves `field` free, which is in pixels.
    static void StartTextInput(Rect field);
    static void StopTextInput();
};
