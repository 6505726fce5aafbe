#pragma once

#include <span>

#include "engine/draw/Framebuffer.h"

namespace detail {

/// The side of the window that `Draw` speaks to.
struct Display {
    /// Where there is no display, the log says so and no window is open.
    static void Open(int32_t width, int32_t height, const char* title);
    static void Close();
    /// Through the graphics processor, or else through the framebuffer.
    static void Show(std::span<const Command> commands, Framebuffer& framebuffer);
    /// The next frame is shown whole: the window has lost its pixels, or has not seen a filling.
    static void Invalidate();
};

/// And the side of `Draw` that the window speaks to.
void ResizeScreen(int32_t width, int32_t height);

/// What has been drawn since the frame began.
std::span<const Command> CommandsOfFrame();
/// What some of them have drawn, on nothing, until the next frame begins. It expires.
PlacedPicture PictureOfFrame(size_t first, size_t end);

}  // namespace detail
