#include "engine/view/Textured.h"

#include <algorithm>

#include "engine/draw/Draw.h"
#include "engine/draw/Filters.h"
#include "engine/math/Scalars.h"
#include "engine/values/Numbers.h"
#include "engine/view/Visual.h"

Picture Textured::LoadWindow(std::string_view picture, float pixels) const {
    const Vector2 scale{Clamp01(textureScale.x), Clamp01(textureScale.y)};
    if (!(scale.x > 0 && scale.y > 0 && pixels > 0)) return {};
    const Picture whole =
        Draw::Load(picture, 0, CeilToInt(Visual::SizeStep(std::clamp(pixels / scale.y, 8.f, 2048.f))));
    if (scale == Vector2{1, 1} && textureOffset == Vector2()) return whole;

    const Vector2 size = whole.Size() * scale;
    const Vector2 corner = whole.Size() * Vector2{Repeat(textureOffset.x, 1), Repeat(-textureOffset.y - scale.y, 1)};
    return TiledTwice(whole).Part(RoundToInt(corner.x), RoundToInt(corner.y), std::max(RoundToInt(size.x), 1),
                                  std::max(RoundToInt(size.y), 1));
}
