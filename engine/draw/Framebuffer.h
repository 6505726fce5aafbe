#pragma once

#include "engine/draw/DrawList.h"

namespace detail {

/// Makes these boxes of a finished bitmap show the commands on a ground, whatever they held before.
void Fill(Bitmap& target, std::span<const Command> commands, std::span<const Box> boxes, Pixel ground);

/// The screen in memory, which knows what it shows.
class Framebuffer {
public:
    static constexpr Pixel kGround = 0xff000000;

    Framebuffer(int32_t width, int32_t height) : _bitmap(width, height) {}

    /// Fills what differs from the commands before, and says where.
    std::span<const Box> Update(std::span<const Command> commands);
    /// The next update fills all.
    void Forget() { _isKnown = false; }
    const Bitmap& Contents() const { return _bitmap; }

private:
    Bitmap _bitmap;
    std::vector<Command> _shown;  // only to compare: their bitmaps may be gone
    std::vector<Box> _changes;
    bool _isKnown = false;
};

}  // namespace detail
