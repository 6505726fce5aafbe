#pragma once

#include <functional>

#include <gmock/gmock.h>

#include "engine/draw/Picture.h"
#include "engine/view/Camera.h"

/// A camera that looks at the origin from the front, and shows one unit as one pixel: the origin is at (640, 360).
Ref<Camera> MakeFrontCamera();

/// Around all pixels of the screen that are not black, or that this chooses; empty when there are none.
Rect SeenArea(const std::function<bool(Rgba)>& counts = nullptr);

/// Soft edges may add a pixel.
MATCHER_P4(IsAbout, x, y, width, height, "") {
    *result_listener << "which is " << arg.x << ", " << arg.y << ", " << arg.width << " x " << arg.height;
    return std::abs(arg.x - x) <= 1 && std::abs(arg.y - y) <= 1 && std::abs(arg.width - width) <= 2 &&
           std::abs(arg.height - height) <= 2;
}

/// SVG of one colour.
std::string PlainPicture(int32_t width, int32_t height, std::string_view color);
