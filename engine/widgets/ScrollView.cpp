/*
 * Scrolls the children of its object by finger, wheel, code or inertia. Drags turn the finger's
 * way into a position, OnLateFrame measures its speed meanwhile and afterwards lets the position
 * glide; these and JumpTo all end in MoveTo, which shifts the children and raises onMove. Within
 * gives the nearest position between the ends, and what lies beyond it is what rubber and spring
 * work on. A drag along an axis that is not scrolled here goes to an outer ScrollView, if one
 * scrolls that way.
 */
#include "engine/widgets/ScrollView.h"

#include <algorithm>

#include "engine/canvas/Arranger.h"
#include "engine/canvas/Canvas.h"
#include "engine/input/Input.h"
#include "engine/objects/Time.h"

COMPONENT(ScrollView, 1000);  // after those who fill it

namespace {

constexpr double kFriction = 2.2, kSpring = 14;  // e^(-this * seconds) is what is left
constexpr double kRubber = 0.4;                  // of a finger's way beyond the ends
constexpr double kLeastSpeed = 8;                // units a second
constexpr double kSpeedMemory = 20;              // how fast a finger's earlier speed is forgotten
constexpr double kFar = 1e10;                    // units: nobody scrolls so far
constexpr float kWheelStep = 90;
constexpr float kThumbWidth = 10, kThumbRoom = 20, kShortestThumb = 64, kRim = 5;

float Along(Vector2 vector, int axis) { return axis == 0 ? vector.x : vector.y; }

}  // namespace

Borders ScrollView::Margins() const {
    const float beside = hasThumb ? std::max(padding, kThumbRoom) : padding;
    return {padding, padding, isVertical ? beside : padding, isHorizontal && !isVertical ? beside : padding};
}

double ScrollView::ContentLength(int axis) const {
    float reach = 0;
    for (const auto& child : Object().OwnedChildren()) {
        if (!child->IsActive() || IsGround(*child)) continue;
        const Rect place = PlaceInParent(*child);
        reach = std::max(reach, Along(place.Corner() + place.Size(), axis) + padding);
    }
    return reach;
}

double ScrollView::EndOf(int axis) const {
    if (IsEndless() && Scrolls(axis)) return kFar;
    return Scrolls(axis) ? std::max(ContentLength(axis) - Along(Object().Size(), axis), 0.) : 0;
}

double ScrollView::Within(double position, int axis) const {
    const double begin = IsEndless() && Scrolls(axis) ? -kFar : 0;
    // Turned this way round, a position that is not a number also gives the begin.
    return position > begin ? std::min(position, EndOf(axis)) : begin;
}

// Positions grow to the right and downwards, the shift grows to the right and upwards.
void ScrollView::ShowPosition() { Object().SetChildShift({-Position().x, Position().y}); }

void ScrollView::MoveTo(double x, double y) {
    if (x == _axes[0].position && y == _axes[1].position) return;
    _axes[0].position = x;
    _axes[1].position = y;
    ShowPosition();
    onMove.Raise();
}

void ScrollView::JumpTo(double x, double y) {
    x = Within(x, 0), y = Within(y, 1);
    // A finger that is still down goes on from here, and the jump is not measured as its speed.
    _axes[0].pulled = _axes[0].before = x;
    _axes[1].pulled = _axes[1].before = y;
    Stop();
    MoveTo(x, y);
}

void ScrollView::Stop() { _axes[0].speed = _axes[1].speed = 0; }

Vector2 ScrollView::NormalizedPosition() const {
    const auto share = [this](int axis) { return EndOf(axis) > 0 ? float(PositionOf(axis) / EndOf(axis)) : 0; };
    return {share(0), 1 - share(1)};
}

void ScrollView::SetNormalizedPosition(Vector2 shares) { JumpTo(shares.x * EndOf(0), (1 - shares.y) * EndOf(1)); }

void ScrollView::Reveal(const GameObject& object) {
    const Rect view = Canvas::RectOf(Object()), wanted = Canvas::RectOf(object);
    if (view.IsEmpty()) return;
    const Vector2 size = Object().Size(), toOwn{size.x / view.width, size.y / view.height};
    const Vector2 from = Vector2{wanted.x - view.x, view.y + view.height - wanted.y - wanted.height} * toOwn;
    const Vector2 beyond = from + wanted.Size() * toOwn - size;
    const auto way = [&](int axis) {
        // The smaller wins, so of an object larger than the view the beginning is shown. In a view
        // of 400 with a padding of 10, an object of 100 at 350 gives 60, at -50 it gives -60, and
        // at 100 it gives 0.
        return std::min(std::max(Along(beyond, axis) + padding, 0.f), Along(from, axis) - padding);
    };
    JumpTo(PositionOf(0) + way(0), PositionOf(1) + way(1));
}

void ScrollView::OnDragBegin(const Pointer& pointer) {
    if (_finger || _outer) return;
    const int axis = std::abs(pointer.moved.x) > std::abs(pointer.moved.y) ? 0 : 1;
    if (!Scrolls(axis) || !isDraggable) {
        const Ref<GameObject> parent = Object().Parent();
        const Ref<ScrollView> outer = parent ? parent->GetComponentInParent<ScrollView>() : nullptr;
        if (outer && outer->IsRunning() && outer->Scrolls(axis)) return (_outer = outer)->OnDragBegin(pointer);
    }
    if (!isDraggable) return;
    _finger = pointer.finger;
    for (const int one : {0, 1}) {
        const double position = PositionOf(one), inside = Within(position, one);
        // The rubber undone: 40 beyond an end counts as 100 pulled, which OnDrag turns into 40
        // again, so catching a list that springs back does not make it leap.
        _axes[one] = {.position = position, .pulled = inside + (position - inside) / kRubber, .before = position};
    }
}

void ScrollView::OnDrag(const Pointer& pointer) {
    if (_outer) return _outer->OnDrag(pointer);
    if (_finger != pointer.finger) return;
    // Old place minus new, since the position grows when the finger draws the content up or to the
    // left.
    const Vector2 way = PlaceOf({.place = pointer.place - pointer.moved}) - PlaceOf(pointer);
    const auto follow = [&](int axis) {
        if (!Scrolls(axis)) return 0.;
        const double pulled = _axes[axis].pulled += Along(way, axis), inside = Within(pulled, axis);
        return inside + (pulled - inside) * kRubber;
    };
    MoveTo(follow(0), follow(1));
}

void ScrollView::OnDragEnd(const Pointer& pointer) {
    if (const Ref<ScrollView> outer = std::exchange(_outer, nullptr)) return outer->OnDragEnd(pointer);
    if (_finger != pointer.finger) return;
    _finger.reset();
    if (!hasInertia) Stop();
}

void ScrollView::OnDisable() {
    // The end of the drag will no longer be passed on from here, so the outer one lets go now.
    if (const Ref<ScrollView> outer = std::exchange(_outer, nullptr)) outer->_finger.reset();
    _finger.reset();
    Stop();
}

void ScrollView::OnLateFrame() {
    const double seconds = Time::UnscaledDelta();
    if (seconds <= 0) return;
    if (_finger) {
        for (Axis& axis : _axes) {
            const double speed = (axis.position - std::exchange(axis.before, axis.position)) / seconds;
            // At 60 frames a second each frame takes in 28 percent of the new speed; a finger that
            // rests for a fifth of a second before lifting keeps under 2 percent of its old one.
            axis.speed += (speed - axis.speed) * (1 - std::exp(-kSpeedMemory * seconds));
        }
        return;
    }
    if (Velocity() != Vector2{} && Input::IsHeldWithin(Object())) Stop();
    if (Input::Wheel() != Vector2{}) FollowWheel();
    MoveTo(Glide(0, seconds), Glide(1, seconds));
}

/// Slows down, and gives the next position. Both laws are exact, so the frame rate changes no way.
double ScrollView::Glide(int axis, double seconds) {
    double& speed = _axes[axis].speed;
    const double position = PositionOf(axis);
    if (position == 0 && speed == 0) return 0;
    const double inside = Within(position, axis);
    if (position != inside) {
        const double left = std::exp(-kSpring * seconds),
                     beyond = (position - inside + speed * kRubber * seconds) * left;
        speed *= left;
        // The spring alone would come ever nearer and not arrive: the end counts as reached within
        // a quarter of a unit, or when it is overshot.
        const bool isBack = beyond * (position - inside) <= 0 || std::abs(beyond) < 0.25;
        if (isBack) speed = 0;
        return isBack ? inside : inside + beyond;
    }
    // The way is the sum of a fading speed: 1100 units a second would run 1100 / 2.2 = 500 units
    // in all.
    const double left = std::exp(-kFriction * seconds), next = position + speed * (1 - left) / kFriction;
    speed = std::abs(speed * left) < kLeastSpeed ? 0 : speed * left;
    const double nextInside = Within(next, axis);
    return nextInside + (next - nextInside) * kRubber;
}

bool ScrollView::Carries(const GameObject& object) const {
    return object.GetComponentInParent<ScrollView>().Get() == this;
}

void ScrollView::FollowWheel() {
    const Ref<GameObject> front = Input::FrontAt(Input::PointerPlace());
    // The nearest ScrollView above what lies under the pointer takes the wheel, so an inner list
    // does not move the outer.
    if (!isDraggable || !Input::IsCanvasInputOn() || !front || !Carries(*front)) return;
    const Vector2 way = Input::Wheel() * kWheelStep;
    // A list that does not scroll vertically is moved sideways by the vertical wheel too.
    JumpTo(PositionOf(0) + way.x - (isVertical ? 0 : way.y), PositionOf(1) - way.y);
}

void ScrollView::Draw(const Pen& pen) { pen.Surface(look, pen.Whole()); }

std::optional<Rect> ScrollView::ClipOfChildren() const {
    const float rim = look.empty() ? 0 : kRim;
    return Borders{rim, rim, rim, rim}.Inside({0, 0, Object().Size().x, Object().Size().y});
}

void ScrollView::DrawOver(const Pen& pen) {
    if (hasThumb && thumbAlpha > 0 && !IsEndless()) DrawThumb(pen, 0), DrawThumb(pen, 1);
}

void ScrollView::DrawThumb(const Pen& pen, int axis) const {
    const double end = EndOf(axis);
    // This also keeps the divisions below from an end of 0.
    if (end < 1) return;
    const float view = Along(pen.size, axis), track = view - 2 * (kRim + 2);
    // A view of 414 has a track of 400. With 414 more to scroll the thumb is 200 long; with 7866
    // more it would be 20, so 64 is taken.
    const float length = std::max(track * float(view / (view + end)), std::min(kShortestThumb, track / 2));
    const float from = kRim + 2 + (track - length) * float(std::clamp(PositionOf(axis) / end, 0., 1.));
    const float across = Along(pen.size, 1 - axis) - kRim - kThumbWidth;
    axis == 0 ? pen.Bar("thumb", {from, across, length, kThumbWidth}, {.a = thumbAlpha})
              : pen.Surface("thumb", {across, from, kThumbWidth, length}, {.a = thumbAlpha});
}
