#include "engine/drive/Hand.h"

#include <algorithm>
#include <array>

#include <fmt/core.h>

#include "engine/canvas/Canvas.h"
#include "engine/drive/Drive.h"
#include "engine/drive/Frames.h"
#include "engine/input/Input.h"
#include "engine/input/PassingCover.h"

namespace {

constexpr int kDragFrames = 12, kRestFrames = 12;

/// In pixels: the middle of what can be seen of it.
Vector2 MiddleOf(const GameObject& object) {
    const Rect touchable = Input::TouchablePartOf(object);
    return touchable.IsEmpty() ? Screen::ToPixels(Canvas::RectOf(object).Center()) : touchable.Center();
}

std::string NameOfCover(const GameObject& front) {
    const Ref<PassingCover> cover = front.GetComponentInParent<PassingCover>();
    const std::string holder = cover ? cover->HeldBy() : "";
    return holder.empty() ? front.Path() : fmt::format("{}, held by {}", front.Path(), holder);
}

Vector2 PlaceToTouch(World& world, const GameObject& object) {
    if (!Input::IsCanvasInputOn()) throw DriveError(object.Path() + " can't be touched: input is switched off");
    // One that stays is told as any other thing in front.
    ScriptedFrames::Until(world, [touched = Ref<const GameObject>(object)] {
        if (!touched) throw DriveError("it has gone before it could be touched");
        const Ref<GameObject> front = Input::FrontAt(MiddleOf(*touched));
        return !front || !front->GetComponentInParent<PassingCover>();
    });
    const Vector2 place = MiddleOf(object);
    const Ref<GameObject> front = Input::FrontAt(place);
    if (!front) throw DriveError(object.Path() + " can't be touched");
    if (front->IsWithin(object)) return place;
    // A caption is touched through its button, but a button that is clipped away is not touched through its list.
    const auto& own = object.OwnedComponents();
    const bool isControl =
        std::any_of(own.begin(), own.end(), [](const auto& one) { return one->Class().HasPointerHook(); });
    if (!object.IsWithin(*front))
        throw DriveError(fmt::format("{} is covered by {}", object.Path(), NameOfCover(*front)));
    if (isControl) throw DriveError(fmt::format("{} is out of reach within {}", object.Path(), front->Path()));
    return place;
}

void Finger(World& world, TouchPhase phase, Vector2 place) {
    Input::Feed(Touch{.phase = phase, .place = place});
    Hand::Settle(world);
}

void Press(World& world, Vector2 place, double seconds) {
    Finger(world, TouchPhase::Began, place);
    for (double held = 0; held < seconds; held += ScriptedFrames::kSeconds) ScriptedFrames::Next(world);
    Finger(world, TouchPhase::Ended, place);
}

/// The ways are in pixels.
void SwipePixels(World& world, std::span<const Hand::Way> ways) {
    const auto fingers = [&](TouchPhase phase, float share) {
        for (size_t finger = 0; finger < ways.size(); ++finger) {
            const Vector2 place = ways[finger].from + (ways[finger].to - ways[finger].from) * share;
            Input::Feed(Touch{int32_t(finger), phase, place});
        }
        Hand::Settle(world);
    };
    fingers(TouchPhase::Began, 0);
    for (int frame = 1; frame <= kDragFrames; ++frame) fingers(TouchPhase::Moved, float(frame) / kDragFrames);
    for (int frame = 0; frame < kRestFrames; ++frame) ScriptedFrames::Next(world);
    fingers(TouchPhase::Ended, 1);
}

}  // namespace

bool Hand::Reaches(const GameObject& object) {
    const Rect touchable = Input::TouchablePartOf(object);
    return !touchable.IsEmpty() && Input::FrontAt(touchable.Center()).Get() == &object;
}

void Hand::Hold(World& world, const GameObject& object, double seconds) {
    Press(world, PlaceToTouch(world, object), seconds);
}

void Hand::Drag(World& world, const GameObject& object, Vector2 way) {
    const Vector2 place = PlaceToTouch(world, object);
    SwipePixels(world, std::array{Way{place, place + Screen::ToPixels(way)}});
}

void Hand::Swipe(World& world, std::span<const Way> ways) {
    std::vector<Way> inPixels;
    for (const auto& [from, to] : ways) inPixels.push_back({Screen::ToPixels(from), Screen::ToPixels(to)});
    SwipePixels(world, inPixels);
}

void Hand::Tap(World& world, Vector2 place) { Press(world, Screen::ToPixels(place), kClick); }

void Hand::Settle(World& world) {
    while (Input::IsWaiting()) ScriptedFrames::Next(world);
}
