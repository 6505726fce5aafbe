#include "engine/view/Lines.h"

#include <algorithm>

#include "engine/draw/Draw.h"
#include "engine/math/VectorMath.h"
#include "engine/view/Overlay.h"

COMPONENT(Cord);
COMPONENT(Trail, 1000);  // when all have moved

namespace {

constexpr int kMostDashes = 500;  // of one stretch

void DrawStroke(const Sight& sight, Vector3 from, Vector3 to, float width, Rgba color) {
    const float zoomFrom = sight.ZoomAt(sight.DistanceOf(from)), zoomTo = sight.ZoomAt(sight.DistanceOf(to));
    if (zoomFrom <= 0 || zoomTo <= 0) return;
    const Vector2 start = sight.ToPixel(from), end = sight.ToPixel(to), along = Normalized(end - start);
    const Vector2 aside = Vector2{-along.y, along.x} * (width * sight.unit * (zoomFrom + zoomTo) / 4);
    Draw::Fill({start - aside, end - aside, end + aside, start + aside}, color);
}

}  // namespace

void Cord::OnDraw(Vector2, float, Rgba tint) {
    const Sight sight = Seen();
    if (from && to) {
        const Vector3 start = from->Position(), end = to->Position(), free = Normalized(end - start) * gap;
        if (Distance(start, end) > 2 * gap) DrawStretch(sight, start + free, end - free, 0, tint);
        return;
    }
    float before = 0;
    for (size_t i = 1; i < points.size(); ++i) {
        const Vector3 start = Object().ToWorld(points[i - 1]), end = Object().ToWorld(points[i]);
        DrawStretch(sight, start, end, before, tint);
        before += Distance(start, end);
    }
}

void Cord::DrawStretch(const Sight& sight, Vector3 start, Vector3 end, float before, Rgba tint) const {
    const float length = Distance(start, end);
    if (!(dash * 2 * kMostDashes > length)) return DrawStroke(sight, start, end, width, tint);
    for (float begin = -Repeat(before - way, 2 * dash); begin < length; begin += 2 * dash) {
        if (begin + dash <= 0) continue;
        DrawStroke(sight, Lerp(start, end, begin / length), Lerp(start, end, (begin + dash) / length), width, tint);
    }
}

void Trail::OnLateFrame() {
    const float delta = Overlay::Above(Object()) ? Time::UnscaledDelta() : Time::Delta();
    for (Mark& mark : _marks) mark.age += delta;
    std::erase_if(_marks, [this](const Mark& mark) { return !(mark.age < seconds); });
    if (_marks.empty() || delta > 0) _marks.push_back({Object().Position()});
}

void Trail::OnDraw(Vector2, float, Rgba tint) {
    const Sight sight = Seen();
    for (size_t i = 1; i < _marks.size(); ++i) {
        const float left = 1 - _marks[i].age / seconds;
        DrawStroke(sight, _marks[i - 1].place, _marks[i].place, width * left, tint.Faded(left));
    }
}
