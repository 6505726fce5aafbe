#include "engine/view/Lines.h"

#include <algorithm>

#include "engine/draw/Draw.h"
#include "engine/math/VectorMath.h"
#include "engine/view/Overlay.h"

COMPONENT(Cord);
COMPONENT(Trail, 1000);  // when all have moved

namespace {

constexpr int kMostDashes = 500;  // of one stretch

struct StrokeEnd {
    StrokeEnd(const Sight& sight, Vector3 place)
        : pixel(sight.ToPixel(place)), zoom(sight.ZoomAt(sight.DistanceOf(place))) {}

    Vector2 pixel;
    float zoom;
};

/// `width` in steps of the world.
void DrawStroke(const StrokeEnd& from, const StrokeEnd& to, float width, Rgba color, const Picture& picture = {}) {
    if (from.zoom <= 0 || to.zoom <= 0 || from.pixel == to.pixel) return;
    const Vector2 start = from.pixel, end = to.pixel, along = Normalized(end - start);
    const Vector2 aside = Vector2{-along.y, along.x} * (width * (from.zoom + to.zoom) / 4);
    const Vector2 corners[]{start - aside, end - aside, end + aside, start + aside};
    picture ? Draw::Quad(picture, corners, color) : Draw::Fill(corners, color);
}

void DrawStroke(const Sight& sight, Vector3 from, Vector3 to, float width, Rgba color, const Picture& picture = {}) {
    DrawStroke(StrokeEnd(sight, from), StrokeEnd(sight, to), width * sight.unit, color, picture);
}

}  // namespace

void Cord::OnDraw(Vector2, float, Rgba tint) {
    const Sight sight = Seen();
    _places.clear();
    if (from && to) {
        const Vector3 start = from->Position(), end = to->Position(), free = Normalized(end - start) * gap;
        if (Distance(start, end) > 2 * gap) _places = {start + free, end - free};
    } else {
        for (const Vector3 point : points) _places.push_back(Object().ToWorld(point));
    }
    if (_places.size() < 2) return;
    if (!picture.empty() && dash == 0) return DrawPictured(sight, tint);
    float before = 0;
    for (size_t i = 1; i < _places.size(); ++i) {
        DrawStretch(sight, _places[i - 1], _places[i], before, tint);
        before += Distance(_places[i - 1], _places[i]);
    }
}

// Each stretch shows an equal part of the picture.
void Cord::DrawPictured(const Sight& sight, Rgba tint) const {
    const Picture whole = LoadWindow(picture, width * sight.unit * sight.ZoomAt(sight.DistanceOf(_places.front())));
    const auto count = int32_t(_places.size() - 1);
    for (int32_t i = 0; i < count && whole; ++i) {
        const int32_t left = whole.width * i / count, right = std::max(whole.width * (i + 1) / count, left + 1);
        DrawStroke(sight, _places[i], _places[i + 1], width, tint, whole.Part(left, 0, right - left, whole.height));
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

void Trail::OnParentChanged() { _isOnCanvas = bool(Overlay::Above(Object())); }

void Trail::OnLateFrame() {
    const float delta = _isOnCanvas ? Time::UnscaledDelta() : Time::Delta();
    for (Mark& mark : _marks) mark.age += delta;
    std::erase_if(_marks, [this](const Mark& mark) { return !(mark.age < seconds); });
    if (!_marks.empty() && delta <= 0) return;
    // While it stands, two marks are enough: when it came, and now.
    const Vector3 place = Object().Position();
    const bool stands = _marks.size() > 1 && _marks.back().place == place && _marks.end()[-2].place == place;
    if (stands) _marks.pop_back();
    _marks.push_back({place});
}

void Trail::OnDraw(Vector2, float, Rgba tint) {
    if (_marks.size() < 2) return;
    const Sight sight = Seen();
    StrokeEnd before(sight, _marks.front().place);
    for (const Mark& mark : std::span(_marks).subspan(1)) {
        const StrokeEnd end(sight, mark.place);
        const float left = 1 - mark.age / seconds;
        DrawStroke(before, end, width * left * sight.unit, tint.Faded(left));
        before = end;
    }
}
