/*
 * Opens a desktop window through SDL, fills it with the commands of a frame and turns SDL's events
 * into the engine's own. Open chooses one of two ways to draw: an SDL renderer, or a window
 * surface into which the changed boxes of the framebuffer are copied. Both ways, the events and
 * the queries share the one `window`, whose null handle means that nothing is open. Events can
 * mark the picture as invalid, and the next Show then draws even if the commands are the same. So
 * events have to be fetched regularly, as resizing and lost textures are dealt with on the way.
 */
#include "engine/draw/Window.h"

#include <array>
#include <cstdlib>
#include <utility>

#include <SDL.h>
#include <fmt/core.h>

#include "engine/base/Log.h"
#include "engine/device/Application.h"
#include "engine/device/Clipboard.h"
#include "engine/device/Device.h"
#include "engine/device/Outside.h"
#include "engine/draw/Display.h"
#include "engine/draw/Renderer.h"

using namespace detail;

/// The desktop's message bus keeps a buffer to the end, which would fail every checked run in a window.
extern "C" const char* __lsan_default_suppressions() { return "leak:libdbus\n"; }

namespace {

using Kind = WindowEvent::Kind;

// Upper bounds for the window's minimum size: Open(200, 400) gives a minimum of 200 by 180, so it
// never exceeds what was asked for.
constexpr int kLeastWidth = 320, kLeastHeight = 180;

// The defaults describe a closed window, so assigning {} is enough to forget everything. A
// renderer is only ever set together with a handle.
struct OpenWindow {
    SDL_Window* handle = nullptr;
    std::unique_ptr<Renderer> renderer;  // none: our loops fill it
    std::vector<Command> rendered;       // only to compare
    std::vector<SDL_Rect> changes;
    std::vector<std::optional<SDL_FingerID>> fingers;  // by our numbers for them
    std::optional<Key> heldShortcut;                   // its end is told even if Control is let go first
    bool isInvalid = true, hasWaited = false;
} window;

class SystemClipboard final : ClipboardSource {
    std::string Text() override {
        // SDL hands over a buffer that has to be freed with SDL_free, which the deleter does after
        // the text is copied into the result.
        const std::unique_ptr<char, void (*)(void*)> text(SDL_GetClipboardText(), SDL_free);
        return text ? text.get() : "";
    }
    // The copy adds the ending zero that SDL needs and a string_view may lack; text after a zero
    // byte inside would be lost.
    void SetText(std::string_view text) override { SDL_SetClipboardText(std::string(text).c_str()); }

    Replacement<ClipboardSource> _replacement{*this};
};

// Built in place, because its replacement member refers to the object's own address.
std::optional<SystemClipboard> clipboard;  // while the window is open

// True means that SDL's video is running and must be quit later; false leaves nothing to quit. The
// hints come first because some are read only while video starts.
bool StartVideo() {
    // Else each touch would arrive a second time, as an event of the mouse.
    SDL_SetHint(SDL_HINT_TOUCH_MOUSE_EVENTS, "0");
    // The click that brings the window to the front also counts as a click in it.
    SDL_SetHint(SDL_HINT_MOUSE_FOCUS_CLICKTHROUGH, "1");
    SDL_SetHint(SDL_HINT_RENDER_BATCHING, "1");
    SDL_SetHint(SDL_HINT_NO_SIGNAL_HANDLERS, "1");  // else Ctrl-C only asks to close the window, and a script goes on
    if (SDL_InitSubSystem(SDL_INIT_VIDEO) != 0) return false;
    const std::string_view driver = SDL_GetCurrentVideoDriver();
    // Else SDL would show our pixels through the very emulation that we avoid.
    if (driver == "x11") SDL_SetHint(SDL_HINT_FRAMEBUFFER_ACCELERATION, "0");
    // Without a display SDL pretends to have one; that is wanted only by who asks for it.
    if ((driver != "offscreen" && driver != "dummy") || SDL_GetHint(SDL_HINT_VIDEODRIVER)) return true;
    // Balances the successful start above, since the caller quits nothing after a false.
    SDL_QuitSubSystem(SDL_INIT_VIDEO);
    return false;
}

SDL_Window* MakeWindow(int32_t width, int32_t height, const char* title) {
    return SDL_CreateWindow(title, SDL_WINDOWPOS_CENTERED, SDL_WINDOWPOS_CENTERED, width, height, SDL_WINDOW_RESIZABLE);
}

GraphicsFacts FactsOf(SDL_Renderer* renderer) {
    constexpr unsigned kRendererName = 0x1f01;
    // The empty name stands in if SDL can't describe the renderer: a null one could not become a
    // string.
    SDL_RendererInfo info{.name = ""};
    SDL_GetRendererInfo(renderer, &info);
    // Asked for at run time, so the program needs no link to OpenGL. Without a current OpenGL
    // context, SDL's name for the renderer is used instead.
    void* getString = SDL_GL_GetCurrentContext() ? SDL_GL_GetProcAddress("glGetString") : nullptr;
    const char* name = getString ? reinterpret_cast<const char* (*)(unsigned)>(getString)(kRendererName) : nullptr;
    return {.name = name ? name : info.name,
            .api = info.name,
            .maxTextureSize = std::min(info.max_texture_width, info.max_texture_height)};
}

/// Our loops are several times as fast as an OpenGL without hardware.
bool IsEmulated(const GraphicsFacts& graphics) {
    return std::ranges::any_of(std::array{"llvmpipe", "softpipe", "swrast", "Software"},
                               [&](const char* word) { return graphics.name.find(word) != std::string::npos; });
}

// Either fills in both handle and renderer, or destroys what it made and leaves `window` as it
// was. The caller then makes a fresh window, as SDL doesn't let a window have both a renderer and
// a surface.
bool OpenWithProcessor(int32_t width, int32_t height, const char* title, bool takesAny) {
    SDL_Window* handle = MakeWindow(width, height, title);
    if (!handle) return false;
    SDL_Renderer* renderer = SDL_CreateRenderer(handle, -1, SDL_RENDERER_ACCELERATED | SDL_RENDERER_PRESENTVSYNC);
    if (renderer && (takesAny || !IsEmulated(FactsOf(renderer)))) {
        Device::DescribeGraphics(FactsOf(renderer));
        window.handle = handle;
        window.renderer = std::make_unique<Renderer>(renderer);
        return true;
    }
    // The renderer belongs to the window, so it has to go first.
    if (renderer) SDL_DestroyRenderer(renderer);
    SDL_DestroyWindow(handle);
    return false;
}

// Draws nothing if the commands equal those of the last picture and nothing has made it invalid.
// hasWaited then stays false, as Show has set it, and the main loop knows that it must sleep by
// itself.
void ShowThroughRenderer(std::span<const Command> commands) {
    if (!window.isInvalid && std::ranges::equal(commands, window.rendered)) return;
    window.renderer->Render(commands);
    window.renderer->Present();
    window.rendered.assign(commands.begin(), commands.end());
    window.isInvalid = false;
    // The renderer was created with PRESENTVSYNC, so Present is where the wait for the display
    // takes place.
    window.hasWaited = true;
}

void ShowThroughSurface(std::span<const Command> commands, Framebuffer& framebuffer) {
    // Fetched for each frame, because SDL makes the old surface invalid when the window changes
    // its size. On failure isInvalid stays set, so a later frame still starts afresh.
    SDL_Surface* surface = SDL_GetWindowSurface(window.handle);
    if (!surface) return;
    if (std::exchange(window.isInvalid, false)) framebuffer.Forget();
    const Bitmap& pixels = framebuffer.Contents();
    window.changes.clear();
    for (const Box change : framebuffer.Update(commands)) {
        // The surface may be smaller than the framebuffer; without the cut, the copy would write
        // past its end.
        const Box box = change & Box{0, 0, surface->w, surface->h};
        if (box.IsEmpty()) continue;
        // A surface's pitch is in bytes and can include padding, while the bitmap's stride is in
        // pixels of 4 bytes, hence the factor below.
        char* row = static_cast<char*>(surface->pixels) + ptrdiff_t(box.top) * surface->pitch;
        SDL_ConvertPixels(box.Width(), box.Height(), SDL_PIXELFORMAT_XRGB8888, pixels.Row(box.top) + box.left,
                          pixels.Stride() * 4, surface->format->format, row + box.left * surface->format->BytesPerPixel,
                          surface->pitch);
        window.changes.push_back({box.left, box.top, box.Width(), box.Height()});
    }
    if (window.changes.empty()) return;
    SDL_UpdateWindowSurfaceRects(window.handle, window.changes.data(), int(window.changes.size()));
}

std::optional<Key> KeyOf(const SDL_Keysym& key) {
    constexpr std::pair<SDL_Keycode, Key> kKeys[] = {
        {SDLK_ESCAPE, Key::Back},    {SDLK_AC_BACK, Key::Back},    {SDLK_RETURN, Key::Enter},
        {SDLK_KP_ENTER, Key::Enter}, {SDLK_BACKSPACE, Key::Erase}, {SDLK_LCTRL, Key::Control},
        {SDLK_RCTRL, Key::Control},  {SDLK_LSHIFT, Key::Shift},    {SDLK_RSHIFT, Key::Shift},
        {SDLK_DELETE, Key::Delete},  {SDLK_TAB, Key::Tab},         {SDLK_LEFT, Key::Left},
        {SDLK_RIGHT, Key::Right},    {SDLK_UP, Key::Up},           {SDLK_DOWN, Key::Down},
        {SDLK_HOME, Key::Home},      {SDLK_END, Key::End}};
    constexpr std::pair<SDL_Keycode, Key> kWithControl[] = {
        {SDLK_c, Key::Copy}, {SDLK_x, Key::Cut}, {SDLK_v, Key::Paste}};
    for (const auto& [code, ours] : kKeys) {
        if (code == key.sym) return ours;
    }
    // These letters count as shortcuts only with Control; without it they give nothing here and
    // come as typed text.
    for (const auto& [code, ours] : kWithControl) {
        if (code == key.sym && (key.mod & KMOD_CTRL || ours == window.heldShortcut)) return ours;
    }
    return std::nullopt;
}

std::optional<WindowEvent> EventOf(const SDL_KeyboardEvent& event) {
    const std::optional<Key> key = KeyOf(event.keysym);
    if (!key) return std::nullopt;
    // Relies on Copy, Cut and Paste being the last keys of the enum. Press Control and C, let go
    // of Control, then of C: the last event has no Control in it, but KeyOf still finds Copy in
    // heldShortcut and the end is told. Only then is it cleared, so KeyOf must run before this
    // line.
    if (key >= Key::Copy) window.heldShortcut = event.type == SDL_KEYDOWN ? key : std::nullopt;
    return WindowEvent{.kind = event.type == SDL_KEYDOWN ? Kind::KeyDown : Kind::KeyUp, .key = *key};
}

std::optional<WindowEvent> EventOf(const SDL_MouseButtonEvent& event) {
    // Other buttons are dropped; the finger keeps its default, kMouse.
    if (event.button != SDL_BUTTON_LEFT) return std::nullopt;
    return WindowEvent{.kind = event.type == SDL_MOUSEBUTTONDOWN ? Kind::PointerDown : Kind::PointerUp,
                       .place = {float(event.x), float(event.y)}};
}

WindowEvent EventOf(const SDL_MouseWheelEvent& event) {
    return {.kind = Kind::Wheel,
            .place = {float(event.mouseX), float(event.mouseY)},
            .turned = {event.preciseX, event.preciseY}};
}

/// A finger gets the lowest number that is free.
std::optional<WindowEvent> EventOf(const SDL_TouchFingerEvent& event, Kind kind) {
    // The index is the finger's number and an empty place is a free number. Fingers A and B get 0
    // and 1; if A is lifted, the next finger gets 0 while B keeps 1. Places are never removed, as
    // that would renumber the fingers behind them.
    auto& fingers = window.fingers;
    auto finger = std::ranges::find(fingers, std::optional(event.fingerId));
    if (finger == fingers.end()) {
        // A finger whose beginning was not seen gets no number, so its moves and its end are
        // dropped.
        if (kind != Kind::PointerDown) return std::nullopt;
        finger = std::ranges::find(fingers, std::optional<SDL_FingerID>());
        if (finger == fingers.end()) finger = fingers.emplace(finger);
    }
    *finger = kind == Kind::PointerUp ? std::nullopt : std::optional(event.fingerId);
    int width = 0, height = 0;
    // SDL gives touches as shares of the window: 0.5 in a window 800 wide becomes 400.
    SDL_GetWindowSize(window.handle, &width, &height);
    return WindowEvent{kind, int32_t(finger - fingers.begin()), {event.x * float(width), event.y * float(height)}};
}

std::optional<WindowEvent> EventOf(const SDL_WindowEvent& event) {
    switch (event.event) {
        case SDL_WINDOWEVENT_SIZE_CHANGED:
            // The screen gets its new size before the event is handed on, so whoever handles it
            // can already lay things out for it.
            ResizeScreen(event.data1, event.data2);
            Display::Invalidate();
            return WindowEvent{Kind::Resized};
        case SDL_WINDOWEVENT_EXPOSED: Display::Invalidate(); return std::nullopt;
        case SDL_WINDOWEVENT_FOCUS_GAINED: return WindowEvent{Kind::FocusGained};
        case SDL_WINDOWEVENT_FOCUS_LOST: return WindowEvent{Kind::FocusLost};
        case SDL_WINDOWEVENT_MINIMIZED: return WindowEvent{Kind::Minimised};
        case SDL_WINDOWEVENT_MAXIMIZED:  // some systems tell only this of a large window that comes back
        case SDL_WINDOWEVENT_RESTORED: return WindowEvent{Kind::Restored};
        default: return std::nullopt;
    }
}

std::optional<WindowEvent> EventOf(const SDL_Event& event) {
    switch (event.type) {
        case SDL_MOUSEBUTTONDOWN:
        case SDL_MOUSEBUTTONUP: return EventOf(event.button);
        case SDL_MOUSEMOTION:
            return WindowEvent{.kind = Kind::PointerMove, .place = {float(event.motion.x), float(event.motion.y)}};
        case SDL_MOUSEWHEEL: return EventOf(event.wheel);
        case SDL_FINGERDOWN: return EventOf(event.tfinger, Kind::PointerDown);
        case SDL_FINGERMOTION: return EventOf(event.tfinger, Kind::PointerMove);
        case SDL_FINGERUP: return EventOf(event.tfinger, Kind::PointerUp);
        case SDL_KEYDOWN:
        case SDL_KEYUP: return EventOf(event.key);
        case SDL_TEXTINPUT: return WindowEvent{.kind = Kind::Typed, .text = event.text.text};
        case SDL_WINDOWEVENT: return EventOf(event.window);
        case SDL_QUIT: return WindowEvent{Kind::Closed};
        case SDL_APP_LOWMEMORY: Application::LowMemory().RaiseGuarded(); return std::nullopt;
        // The device has lost its textures. Forgetting them is not enough: without Invalidate, an
        // equal list of commands would be skipped and the picture not drawn again.
        case SDL_RENDER_DEVICE_RESET:
            if (window.renderer) window.renderer->ForgetTextures();
            Display::Invalidate();
            return std::nullopt;
        default: return std::nullopt;
    }
}

}  // namespace

void Display::Open(int32_t width, int32_t height, const char* title) {
    if (!StartVideo()) return Log::Info("[Window] There is no display: the screen lies in memory, for a script.");
    // "loops" skips the renderer, "processor" takes even an emulated one, and anything else takes
    // a renderer only if it isn't emulated. If none is taken, the plain window below serves the
    // loops.
    const char* setting = std::getenv("DRAW_WITH");
    const std::string_view with = setting ? setting : "";
    if (with == "loops" || !OpenWithProcessor(width, height, title, with == "processor")) {
        window.handle = MakeWindow(width, height, title);
    }
    if (!window.handle) {
        Log::Warning(fmt::format("[Window] It can't be opened, so the screen lies in memory: {}", SDL_GetError()));
        // With video quit and the handle null, Show, NextEvent and the text input do nothing, so
        // the program can run on.
        return SDL_QuitSubSystem(SDL_INIT_VIDEO);
    }
    SDL_SetWindowMinimumSize(window.handle, std::min(width, kLeastWidth), std::min(height, kLeastHeight));
    // On a desktop SDL begins with text input switched on, which would send typed text before any
    // field asks for it.
    SDL_StopTextInput();
    clipboard.emplace();
    // The system may have given another size than the one asked for, so the screen takes the real
    // one.
    SDL_GetWindowSize(window.handle, &width, &height);
    ResizeScreen(width, height);
    Log::Info(fmt::format("[Window] It is filled by {}.", window.renderer ? Device::Facts().graphics.name : "loops"));
}

void Display::Close() {
    SDL_Window* handle = window.handle;
    // Drops the renderer while its window still exists; the handle was put aside for that. The
    // clipboard goes next, before video is quit.
    window = {};
    clipboard.reset();
    // Without a handle, Open has either not started video or quit it already, so a second Close
    // changes nothing.
    if (!handle) return;
    SDL_DestroyWindow(handle);
    SDL_QuitSubSystem(SDL_INIT_VIDEO);
}

void Display::Show(std::span<const Command> commands, Framebuffer& framebuffer) {
    // Reset before anything can return, so a minimised window or an unchanged picture doesn't
    // claim to have waited.
    window.hasWaited = false;
    if (!window.handle || SDL_GetWindowFlags(window.handle) & SDL_WINDOW_MINIMIZED) return;
    Application::Settings().mayScreenSleep ? SDL_EnableScreenSaver() : SDL_DisableScreenSaver();
    window.renderer ? ShowThroughRenderer(commands) : ShowThroughSurface(commands, framebuffer);
}

void Display::Invalidate() { window.isInvalid = true; }

bool Window::IsOpen() { return window.handle != nullptr; }

bool Window::KeepsPace() { return window.hasWaited; }

// Passes over events that have no counterpart here, after their side effects have been carried
// out. An empty answer therefore means that the queue is empty or no window is open, not that one
// event was ignored.
std::optional<WindowEvent> Window::NextEvent() {
    for (SDL_Event event; IsOpen() && SDL_PollEvent(&event);) {
        if (std::optional<WindowEvent> ours = EventOf(event)) return ours;
    }
    return std::nullopt;
}

void Window::StartTextInput(Rect field) {
    if (!IsOpen()) return;
    const SDL_Rect place{Round(field.x), Round(field.y), Round(field.width), Round(field.height)};
    SDL_SetTextInputRect(&place);
    SDL_StartTextInput();
}

void Window::StopTextInput() {
    if (IsOpen()) SDL_StopTextInput();
}
