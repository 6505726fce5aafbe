#include "engine/input/Screen.h"

#include <algorithm>

#include "engine/draw/Draw.h"

namespace {

constexpr Vector2 kLeastSize{1280, 720};

}  // namespace

float Screen::PixelsPerUnit() {
    const Vector2 pixels = Draw::ScreenSize();
    return std::min(std::max(pixels.x, 1.f) / kLeastSize.x, std::max(pixels.y, 1.f) / kLeastSize.y);
}

Vector2 Screen::Size() { return ToUnits(Draw::ScreenSize()); }

Rect Screen::SafeArea() {
    const Rect area = Draw::SafeArea();
    const Vector2 corner = ToUnits({area.x, Draw::ScreenSize().y - area.y - area.height}), size = ToUnits(area.Size());
    return {corner.x, corner.y, size.x, size.y};
}
