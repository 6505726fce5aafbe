/*
 * Makes plain pictures by filling a pixel buffer with one colour.
 */
#include "client/reserve/util/TextureUtil.h"

#include "engine/draw/Draw.h"

Picture TextureUtil::Create_Texture(int32_t width, int32_t height, Color color) {
    if (width < 1 || height < 1) return {};
    // Widened before multiplying, so that the product can't overflow int32_t.
    return Draw::Make({width, height, std::vector(size_t(width) * size_t(height), Rgba::Of(color))});
}
