#include "client/DOduradira/Services/SecondTapGuard.h"

#include <algorithm>

#include "client/DOduradira/Services/JTouchInput.h"
#include "client/platform/publisher/JOrlixIAP.h"
#include "engine/Widgets.h"
#include "engine/input/Input.h"
#include "engine/input/Screen.h"
#include "engine/layout/WindowEvents.h"
#include "engine/values/Strings.h"
#include "engine/widgets/HasRows.h"

COMPONENT(SecondTapGuard, 1000);  // when all others have shown and hidden what they will

namespace {

constexpr double kPause = 0.4;     // seconds until the player can have seen what has come
constexpr double kRest = 1;        // and without a tap, until a price under his finger counts
constexpr double kInHaste = 2;     // after a touch
constexpr float kStrays = 50;      // units; as far as a hasty finger does
constexpr float kLongestTap = 10;  // units; beyond that it is a drag

bool IsPriceInMoney(std::string_view text) {
    const Ref<JOrlixIAP> store = JOrlixIAP::Instance();
    return store && !text.empty() &&
           std::ranges::count(store->iapV4ProductList, text, &IAPV4::IAPV4Product::displayPrice) > 0;
}

/// It shows what is spent only on purpose: money, or the sign of gems, trinkets, and the coins of league and events.
bool IsDear(const GameObject& button) {
    return std::ranges::any_of(button.GetComponentsInChildren<Image>(),
                               [](const auto& image) {
                                   return image->picture == "icon/gem" || image->picture == "icon/shard_gold" ||
                                          image->picture.starts_with("icon/coin_");
                               }) ||
           std::ranges::any_of(button.GetComponentsInChildren<Label>(), IsPriceInMoney, &Label::text);
}

/// What takes a tap there when neither this guard nor a lock does.
Ref<GameObject> FrontAt(Vector2 place) {
    for (const Ref<GameObject>& touched : Input::Under(place)) {
        if (!touched->GetComponentInParent<JTouchInput>()) return touched;
    }
    return nullptr;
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
    std::string words = button.caption, look = button.Object().name;
    for (const Ref<Label>& label : RowOf(button.Object()).GetComponentsInChildren<Label>()) words += " " + label->text;
    for (const std::string_view word : Split(words, " ", EmptyPieces::Drop)) {
        if (std::ranges::none_of(word, IsAsciiDigit)) look.append(" ").append(word);
    }
    return look;
}

}  // namespace

bool SecondTapGuard::Offer::IsThatOf(const Offer& other) const {
    const float way = (place.Center() - other.place.Center()).Length();
    return look == other.look && way < std::min(place.width, place.height) / 2;
}

/// Its buttons may say what those of the last window said, at the same place.
void SecondTapGuard::OnEnable() { Listen(WindowEvents::OnOpen(), &SecondTapGuard::ForgetAll); }

void SecondTapGuard::ForgetAll() {
    _offers.clear();
    _pressed.reset();
}

bool SecondTapGuard::LetsThrough(Vector2 place) const {
    const Vector2 pixels = Screen::ToPixels({place.x, Object().Size().y - place.y});
    return std::ranges::none_of(
        _offers, [&](const Offer& offer) { return Time::Real() < offer.freeAt && offer.place.Contains(pixels); });
}

void SecondTapGuard::OnPointerDown(const Pointer&) {
    for (Offer& offer : _offers) {
        if (offer.isDear && IsUnderFinger(offer.place)) offer.freeAt = Time::Real() + kRest;
    }
}

bool SecondTapGuard::IsUnderFinger(const Rect& place) const {
    const Vector2 nearest{std::clamp(_finger.x, place.x, place.x + place.width),
                          std::clamp(_finger.y, place.y, place.y + place.height)};
    return Screen::ToUnits(_finger - nearest).Length() < kStrays;
}

std::vector<SecondTapGuard::Offer> SecondTapGuard::OffersOnScreen() const {
    std::vector<Offer> offers;
    for (const Ref<GameObject>& touched : Input::AllTouchable()) {
        const Ref<Button> button = touched->GetComponent<Button>();
        if (!button) continue;
        const Rect place = Input::TouchablePartOf(*touched);
        const bool isDear = IsDear(*touched);
        if (!isDear && !IsUnderFinger(place)) continue;
        if (FrontAt(place.Contains(_finger) ? _finger : place.Center()) != touched) continue;
        offers.push_back({.look = LookOf(*button), .place = place, .isDear = isDear});
    }
    return offers;
}

bool SecondTapGuard::IsPressed(const Offer& offer) const { return _pressed && offer.IsThatOf(*_pressed); }

double SecondTapGuard::PauseBefore(const Offer& offer) const {
    if (IsPressed(offer)) return offer.isDear ? kPause : 0;
    return offer.isDear && IsUnderFinger(offer.place) ? kRest : kPause;
}

/// What a drag has moved, he has moved himself.
bool SecondTapGuard::FollowFinger() {
    bool hasPressed = false;
    for (const Touch& touch : Input::Touches()) {
        if (touch.phase == TouchPhase::Began) _finger = touch.place, hasPressed = true;
        const bool isDrag = Screen::ToUnits(touch.place - _finger).Length() > kLongestTap;
        _hastyUntil = isDrag ? 0 : Time::Real() + kInHaste;
    }
    return hasPressed;
}

void SecondTapGuard::OnLateFrame() {
    const double now = Time::Real();
    const bool wasInHaste = now < _hastyUntil, hasPressed = FollowFinger();
    if (now >= _hastyUntil) return ForgetAll();

    const bool isLocked = !JTouchInput::Instance()->AllowUIInput();
    std::vector<Offer> present = OffersOnScreen();
    for (Offer& offer : present) {
        const auto known = std::ranges::find_if(_offers, [&](const Offer& one) { return offer.IsThatOf(one); });
        const bool wasWatched = wasInHaste && (offer.isDear || !hasPressed);  // else the finger has come to it
        const bool isNew = known == _offers.end() && wasWatched;
        if (known != _offers.end()) offer = *known;
        const bool isPaid = isLocked && offer.isDear && IsPressed(offer);
        if (isNew || isPaid) offer.freeAt = now + PauseBefore(offer);
        if (hasPressed && offer.freeAt <= now && offer.place.Contains(_finger)) _pressed = offer;
    }
    _offers = std::move(present);
}
