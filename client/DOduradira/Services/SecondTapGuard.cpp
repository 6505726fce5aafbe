#include "client/DOduradira/Services/SecondTapGuard.h"

#include <algorithm>

#include "client/DOduradira/Services/JTouchInput.h"
#include "client/DOduradira/Services/ResourceManager.h"
#include "client/DOduradira/SharedWithServer/Define/AssetId.h"
#include "client/platform/publisher/JOrlixIAP.h"
#include "engine/Widgets.h"
#include "engine/input/Input.h"
#include "engine/input/Screen.h"
#include "engine/values/Strings.h"
#include "engine/widgets/HasRows.h"

COMPONENT(SecondTapGuard, 1000);  // when all others have shown and hidden what they will

namespace {

constexpr double kPause = 0.5, kPauseBeforePaying = 1.5;
constexpr double kFingerStays = 2;  // seconds after a tap in which another may follow without a look
constexpr float kLongestTap = 10;   // units; beyond that it is a drag

size_t HashWords(std::string_view text, size_t hash) {
    for (const std::string_view word : Split(text, " ", EmptyPieces::Drop)) {
        if (std::ranges::none_of(word, IsAsciiDigit)) hash = hash * 31 + std::hash<std::string_view>()(word);
    }
    return hash;
}

size_t HashWords(const GameObject& object, size_t hash) {
    for (const Ref<Label>& label : object.GetComponentsInChildren<Label>()) hash = HashWords(label->text, hash);
    return hash;
}

/// The child of a list in which this lies.
Ref<GameObject> RowOf(Ref<GameObject> object) {
    for (Ref<GameObject> list = object->Parent(); list; object = list, list = list->Parent()) {
        if (list->GetComponent<HasRows>()) return object;
    }
    return nullptr;
}

bool CostsGemsOrMoney(const GameObject& button) {
    const std::string gem = ResourceManager::GetSprite_AssetIcon(AssetId::Asset_Gem);
    const auto showsGem = [&](const Ref<Image>& image) { return !gem.empty() && image->picture == gem; };
    if (std::ranges::any_of(button.GetComponentsInChildren<Image>(), showsGem)) return true;
    const Ref<JOrlixIAP> store = JOrlixIAP::Instance();
    return store && std::ranges::any_of(button.GetComponentsInChildren<Label>(), [&](const Ref<Label>& label) {
               return std::ranges::count(store->iapV4ProductList, label->text, &IAPV4::IAPV4Product::displayPrice) > 0;
           });
}

}  // namespace

SecondTapGuard::Offer SecondTapGuard::Read(const Ref<GameObject>& touched) {
    Offer offer;
    for (offer.object = touched; offer.object; offer.object = offer.object->Parent()) {
        const auto own = offer.object->OwnedComponents();
        if (std::ranges::any_of(own, [](const auto& one) { return one->Class().HasPointerHook(); })) break;
    }
    const Ref<Button> button = offer.object ? offer.object->GetComponent<Button>() : nullptr;
    if (!button) return offer;  // words may be written while he reads them
    offer.words = HashWords(button->Object(), HashWords(button->caption, 0));
    if (const Ref<GameObject> row = RowOf(offer.object)) offer.words = HashWords(*row, offer.words);
    offer.isDear = CostsGemsOrMoney(*offer.object);
    return offer;
}

SecondTapGuard::Offer SecondTapGuard::InFront() const {
    for (const Ref<GameObject>& touched : Input::Under(_place)) {
        if (!touched->GetComponentInParent<JTouchInput>()) return Read(touched);  // neither the cover nor a lock
    }
    return {};
}

void SecondTapGuard::OnLateFrame() {
    FollowFinger();
    const double now = Time::Real();
    const bool isLocked = !JTouchInput::Instance()->AllowUIInput();
    if (isLocked) _tappedAt = std::max(_tappedAt, now);
    if (!_isFollowed || now > _tappedAt + kFingerStays) return Cover(false);

    const Offer offer = InFront();
    if (!offer.IsThatOf(_present) || isLocked) _changedAt = now;
    _present = offer;
    if (now >= _changedAt + (offer.isDear ? kPauseBeforePaying : kPause)) _tapped = offer;  // he has seen it by now
    Cover(!offer.IsThatOf(_tapped));
}

/// What he has pressed is read at once, before anything has come of it. A press on the cover is none.
void SecondTapGuard::FollowFinger() {
    for (const Touch& touch : Input::Touches()) {
        const Ref<GameObject> front = Input::FrontAt(touch.place);
        if (touch.phase == TouchPhase::Began && !(front && front->IsWithin(Object()))) {
            _place = touch.place;
            _tapped = _present = InFront();
            _finger = touch.finger;
            _isFollowed = false;
        }
        if (touch.phase == TouchPhase::Ended && touch.finger == std::exchange(_finger, kNone)) {
            _isFollowed = Screen::ToUnits(touch.place - _place).Length() < kLongestTap;
            _tappedAt = Time::Real();
        }
    }
}

void SecondTapGuard::Cover(bool isCovered) {
    if (isCovered) {
        Layout layout = cover->GetLayout();
        layout.offset = Screen::ToUnits(_place);
        cover->SetLayout(layout);
    }
    cover->SetActive(isCovered);
}
