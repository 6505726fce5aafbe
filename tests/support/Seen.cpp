/*
 * Helps tests to judge what is on the screen: a camera with a known scale, the bounds of the
 * pixels drawn, and a plain picture to draw.
 */
#include "tests/support/Seen.h"

#include <fmt/format.h>

#include "engine/draw/Draw.h"

Ref<Camera> MakeFrontCamera() {
    const Ref<Camera> camera = GameObject::Create("eye")->AddComponent<Camera>();
    camera->orthographicSize = 360 / Sight::kUnitsPerMetre;
    camera->Object().SetPosition({0, 0, -50});
    return camera;
}

Rect SeenArea(const std::function<bool(Rgba)>& counts) {
    const Pixels pixels = Draw::Read();
    const Rgba* color = pixels.colors.data();
    // The bounds start inside out, so the first pixel that counts sets all four. Right and bottom
    // lie one past the last pixel: a single one at (5, 7) gives 5, 7, 1 x 1.
    int32_t left = pixels.width, top = pixels.height, right = 0, bottom = 0;
    for (int32_t y = 0; y < pixels.height; ++y) {
        for (int32_t x = 0; x < pixels.width; ++x, ++color) {
            // Black is left out even when a choice is given.
            if ((color->r | color->g | color->b) == 0 || (counts && !counts(*color))) continue;
            left = std::min(left, x), right = std::max(right, x + 1);
            top = std::min(top, y), bottom = y + 1;
        }
    }
    return right > 0 ? Rect{float(left), float(top), float(right - left), float(bottom - top)} : Rect();
}

std::string PlainPicture(int32_t width, int32_t height, std::string_view color) {
    return fmt::format(R"(<svg width="{0}" height="{1}"><path d="M0 0H{0}V{1}H0Z" fill="{2}"/></svg>)", width, height,
                       color);
}
