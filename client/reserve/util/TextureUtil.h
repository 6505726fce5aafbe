#pragma once

#include "engine/draw/Picture.h"

/// Pictures of one colour. They stay until Draw::Free.
struct TextureUtil {
    /// None without a width or height.
    static Picture Create_Texture(int32_t width, int32_t height, Color color);
    static Picture Create_Texture(Color color) { return Create_Texture(1, 1, color); }
};
