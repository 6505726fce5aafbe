#include "client/DOduradira/Services/SecondTapGuard.h"

#include <algorithm>

#include "client/DOduradira/Services/JTouchInput.h"
#include "engine/Widgets.h"
#include "engine/input/Input.h"
#include "engine/input/Screen.h"
#include "engine/layout/WindowEvents.h"
#include "engine/values/Strings.h"
#include "engine/widgets/HasRows.h"

COMPONENT(Price);
COMPONENT(SecondTapGuard, 1000);  // when all others have shown and hidden what they will

namespace {

constexpr double kGlance = 0.4;  // seconds until he can have seen what has come
constexpr double kPause = 1;     // seconds between two taps in which he looks at a price that has come under his finger
constexpr double kLongest = 2;   // seconds, after which nothing is new
constexpr float kStrays = 50;    // units; as far as a finger does that taps on without a look

bool IsNear(Vector2 one, Vector2 other) { return Screen::ToUnits(one - other).Length() < kStrays; }

Vector2 NearestTo(Vector2 finger, const Rect& place) {
    return {std::clamp(finger.x, place.x, place.x + place.width),
            std::clamp(finger.y, place.y, place.y + place.height)};
}

/// The child of a list in which this lies, or else itself.
const GameObject& RowOf(const GameObject& button) {
    const GameObject* row = &button;
    for (const GameObject* list = row->Parent().Get(); list; row = list, list = list->Parent().Get()) {
        if (list->GetComponent<HasRows>()) return *row;
    }
    return button;
}

std::string LookOf(const Button& button) {
    std::string look = button.Object().name;
    const auto add = [&](std::string_view words) {
        for (const std::string_view word : Split(words, " ", EmptyPieces::Drop)) {
            if (std::ranges::none_of(word, IsAsciiDigit)) look.append(" ").append(word);
        }
    };
    add(button.caption);
    for (const Ref<Label>& label : RowOf(button.Object()).GetComponentsInChildren<Label>()) add(label->text);
    return look;
}

}  // namespace

bool SecondTapGuard::Sight::IsThatOf(const Sight& other) const {
    const float way = (place.Center() - other.place.Center()).Length();
    return look == other.look && isPrice == other.isPrice && way < std::min(place.width, place.height) / 2;
}

/// Its buttons may say what those of the last window said, at the same place.
void SecondTapGuard::OnEnable() { Listen(WindowEvents::OnOpen(), &SecondTapGuard::ForgetAll); }

void SecondTapGuard::ForgetAll() {
    _sights.clear();
    _pressed.reset();
}

bool SecondTapGuard::LetsThrough(Vector2 place) const {
    const Vector2 pixels = Screen::ToPixels({place.x, Object().Size().y - place.y});
    return std::ranges::none_of(_sights, [&](const Sight& sight) {
        return sight.button && Input::TouchablePartOf(*sight.button).Contains(pixels) && IsHasty(sight, pixels);
    });
}

bool SecondTapGuard::IsHasty(const Sight& tapped, Vector2 place) const {
    const auto touches = Input::Touches();
    const bool isHeld = !touches.empty() && !std::ranges::count(touches, TouchPhase::Began, &Touch::phase);
    const bool isHis = IsHis(tapped), isPressed = _pressed && tapped.look == _pressed->look;  // wherever that is now
    const double now = Time::Real(), shown = now - tapped.since;
    if (isHeld) return tapped.since >= _tappedAt && !isPressed;  // it has come under the finger that is down
    if (shown < kGlance) return !isHis || tapped.isPrice;        // new, or moved; a lever of his is neither
    if (!tapped.isPrice || shown >= kLongest) return false;      // he has seen it
    if (isHis) return now < _tappedAt + kGlance;                 // he may have tapped on for its answer
    return IsNear(place, _finger) && IsNear(place, tapped.finger) && now < _tappedAt + kPause;  // or without a look
}

/// True when it has come down on something that this guard lets through.
bool SecondTapGuard::FollowFinger() {
    bool hasPressed = false;
    for (const Touch& touch : Input::Touches()) {
        if (touch.phase == TouchPhase::Began) _finger = touch.place, _tappedAt = Time::Real(), hasPressed = true;
        const bool isDrag = !IsNear(touch.place, _finger);  // what it moves, he moves himself
        _watchesUntil = isDrag ? 0 : Time::Real() + kLongest;
    }
    return hasPressed && !Input::IsHeldWithin(Object());
}

/// A lock on all input, which lies beside this guard, hides nothing from his eyes.
bool SecondTapGuard::IsInFront(const GameObject& button, const Rect& place) const {
    for (const Ref<GameObject>& touched : Input::Under(place.Contains(_finger) ? _finger : place.Center())) {
        if (touched->Parent() != Object().Parent()) return touched.Get() == &button;
    }
    return false;
}

std::vector<SecondTapGuard::Sight> SecondTapGuard::Look() const {
    std::vector<Sight> sights;
    for (const Ref<GameObject>& touched : Input::AllTouchable()) {
        const Ref<Button> button = touched->GetComponent<Button>();
        if (!button) continue;
        const Rect place = Input::TouchablePartOf(*touched);
        const bool isPrice = bool(touched->GetComponentInChildren<Price>());
        if (!isPrice && !IsNear(_finger, NearestTo(_finger, place))) continue;
        if (IsInFront(*touched, place)) sights.push_back({touched, LookOf(*button), place, isPrice, _finger});
    }
    return sights;
}

void SecondTapGuard::OnLateFrame() {
    const double now = Time::Real();
    const bool hasWatched = now < _watchesUntil, hasPressed = FollowFinger();
    if (now >= _watchesUntil) return ForgetAll();
    const bool isLocked = !JTouchInput::Instance()->AllowUIInput();
    if (isLocked) _watchesUntil = now + kLongest;            // what a late answer brings is new, too
    _awaitsAnswer &= isLocked || !Input::Touches().empty();  // later locks have other reasons

    std::vector<Sight> sights = Look();
    for (Sight& sight : sights) {
        const bool isPressed = hasPressed && sight.place.Contains(_finger), isPaid = isLocked && _awaitsAnswer;
        const bool isNew = hasWatched && (sight.isPrice || !hasPressed);  // else the finger has come to it
        if (isNew) sight.since = now;
        const auto known = std::ranges::find_if(_sights, [&](const Sight& one) { return sight.IsThatOf(one); });
        if (known != _sights.end() && !(isPaid && IsHis(sight))) {
            sight.place = known->place;
            sight.finger = known->finger;
            sight.since = known->since;
        }
        if (!isPressed || sight.since == now) continue;
        sight.since = 0;
        _pressed = sight;
        _awaitsAnswer = true;
    }
    _sights = std::move(sights);
}
