#include "engine/drive/Hand.h"

#include <algorithm>

#include <fmt/core.h>

#include "engine/canvas/Canvas.h"
#include "engine/drive/Drive.h"
#include "engine/drive/Frames.h"
#include "engine/input/Input.h"

namespace {

constexpr int kDragFrames = 12, kRestFrames = 12;

/// In pixels: the middle of what can be seen of it.
Vector2 PlaceToTouch(const GameObject& object) {
    if (!Input::IsCanvasInputOn()) throw DriveError(object.Path() + " can't be touched: input is switched off");
    const Rect touchable = Input::TouchablePartOf(object);
    const Vector2 place = touchable.IsEmpty() ? Screen::ToPixels(Canvas::RectOf(object).Center()) : touchable.Center();
    const Ref<GameObject> front = Input::FrontAt(place);
    if (!front) throw DriveError(object.Path() + " can't be touched");
    if (front->IsWithin(object)) return place;
    // A caption is touched through its button, but a button that is clipped away is not touched through its list.
    const auto& own = object.OwnedComponents();
    const bool isControl =
        std::any_of(own.begin(), own.end(), [](const auto& one) { return one->Class().HasPointerHook(); });
    if (!object.IsWithin(*front)) throw DriveError(fmt::format("{} is covered by {}", object.Path(), front->Path()));
    if (isControl) throw DriveError(fmt::format("{} is out of reach within {}", object.Path(), front->Path()));
    return place;
}

void Finger(World& world, TouchPhase phase, Vector2 place) {
    Input::Feed(Touch{.phase = phase, .place = place});
    Hand::Settle(world);
}

void SwipePixels(World& world, Vector2 start, Vector2 way) {
    Finger(world, TouchPhase::Began, start);
    for (int frame = 1; frame <= kDragFrames; ++frame)
        Finger(world, TouchPhase::Moved, start + way * (float(frame) / kDragFrames));
    for (int frame = 0; frame < kRestFrames; ++frame) ScriptedFrames::Next(world);
    Finger(world, TouchPhase::Ended, start + way);
}

}  // namespace

void Hand::Hold(World& world, const GameObject& object, double seconds) {
    const Vector2 place = PlaceToTouch(object);
    Finger(world, TouchPhase::Began, place);
    for (double held = 0; held < seconds; held += ScriptedFrames::kSeconds) ScriptedFrames::Next(world);
    Finger(world, TouchPhase::Ended, place);
}

void Hand::Drag(World& world, const GameObject& object, Vector2 way) {
    SwipePixels(world, PlaceToTouch(object), Screen::ToPixels(way));
}

void Hand::Swipe(World& world, Vector2 from, Vector2 to) {
    SwipePixels(world, Screen::ToPixels(from), Screen::ToPixels(to - from));
}

void Hand::Tap(World& world, Vector2 place) {
    Finger(world, TouchPhase::Began, Screen::ToPixels(place));
    Finger(world, TouchPhase::Ended, Screen::ToPixels(place));
}

void Hand::Settle(World& world) {
    while (Input::IsWaiting()) ScriptedFrames::Next(world);
}
