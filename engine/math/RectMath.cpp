/*
 * Builds rectangles from corners: the smaller coordinates make the corner, and the rest is size.
 */
#include "engine/math/RectMath.h"

#include <algorithm>

namespace {

Vector2 Least(Vector2 a, Vector2 b) { return {std::min(a.x, b.x), std::min(a.y, b.y)}; }
Vector2 Most(Vector2 a, Vector2 b) { return {std::max(a.x, b.x), std::max(a.y, b.y)}; }
Vector2 FarCorner(const Rect& rect) { return rect.Corner() + rect.Size(); }

}  // namespace

Rect RectBetween(Vector2 a, Vector2 b) {
    const Vector2 corner = Least(a, b), size = Most(a, b) - corner;
    return {corner.x, corner.y, size.x, size.y};
}

Rect Intersection(const Rect& a, const Rect& b) {
    const Vector2 first = Most(a.Corner(), b.Corner()), last = Least(FarCorner(a), FarCorner(b));
    // This test must come before RectBetween, which would sort crossed corners into the gap: for
    // spans 0 to 2 and 3 to 5, first is 3 and last is 2.
    return first.x < last.x && first.y < last.y ? RectBetween(first, last) : Rect();
}
