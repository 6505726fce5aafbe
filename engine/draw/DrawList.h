#pragma once

#include <span>
#include <utility>

#include "engine/draw/Bitmap.h"

namespace detail {

/// One thing to draw, in plain bytes: equal commands give equal pixels.
struct Command {
    enum class Kind : uint32_t {
        Fill,  // `bounds` with the colour
        Copy,  // pixel for pixel
        Quad,  // stretched, turned or between pixels
    };

    Box bounds;  // it touches no other pixel; clipping is in here
    Kind kind;
    Rgba color;
    uint16_t flash = 0;  // up to 255
    uint16_t isClipped = false;
    uint32_t serial = 0;  // of the picture, since a new one may get the address of an old one
    Bitmap* bitmap = nullptr;
    Box part;                      // of the bitmap
    Vector2 origin, across, down;  // where the part's left upper corner, upper edge and left edge go

    bool operator==(const Command& other) const;
};

/// Notes what is drawn. What could not be seen is left out.
class DrawList {
public:
    explicit DrawList(Box whole) : _clips{whole} {}

    void Clear(Box whole);
    void Fill(Rect place, Rgba color);
    void Copy(const Picture& picture, Rect place, Rgba color);
    void Quad(const Picture& picture, Vector2 origin, Vector2 across, Vector2 down, Rgba color, uint8_t flash);
    void Clip(Rect place);
    void Unclip();
    void DrawOutsideClip(const std::function<void()>& draw);
    /// Says how it was before.
    bool SetGrey(bool isGrey) { return std::exchange(_isGrey, isGrey); }

    std::span<const Command> Commands() const { return _commands; }

private:
    std::vector<Command> _commands;
    std::vector<Box> _clips;
    bool _isGrey = false;
};

/// Into `boxes`: a few that hold all pixels in which two lists may differ. They may overlap.
void FindChanges(std::span<const Command> before, std::span<const Command> after, std::vector<Box>& boxes);

}  // namespace detail
