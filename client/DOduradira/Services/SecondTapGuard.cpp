#include "client/DOduradira/Services/SecondTapGuard.h"

#include <algorithm>

#include "client/DOduradira/Services/JTouchInput.h"
#include "client/DOduradira/Services/ResourceManager.h"
#include "client/DOduradira/SharedWithServer/Define/AssetId.h"
#include "client/game/tutorial/TutorialManager.h"
#include "client/platform/publisher/JOrlixIAP.h"
#include "engine/Widgets.h"
#include "engine/input/Input.h"
#include "engine/input/Screen.h"
#include "engine/math/RectMath.h"
#include "engine/values/Strings.h"
#include "engine/widgets/HasRows.h"

COMPONENT(SecondTapGuard, 1000);  // when all others have shown and hidden what they will

namespace {

constexpr double kPause = 0.5, kPauseBeforePaying = 1.5;
constexpr double kRhythm = 1;             // a finger that taps on without a look is faster
constexpr double kPauseElsewhere = 0.35;  // the finger has a way to go, too
constexpr double kFingerStays = 2;        // seconds after a tap in which another may follow without a look
constexpr float kUnderTheFinger = 40;     // units between two taps at one place
constexpr float kStrays = 100;            // units; as far as a hasty finger does
constexpr float kLongestTap = 10;         // units; beyond that it is a drag

/// What shops take, besides gold and money.
constexpr const char* kDear[] = {
    AssetId::Asset_Gem,          AssetId::Asset_PvpCoin,           AssetId::Asset_LunarLuckCoin,
    AssetId::Asset_CherryCoin,   AssetId::Asset_ChristmasTreeCoin, AssetId::Asset_ChristmasEventCoin,
    AssetId::Asset_TreasureShard};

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

/// What takes a tap there when neither a cover nor a lock does.
Ref<GameObject> FrontAt(Vector2 place) {
    for (const Ref<GameObject>& touched : Input::Under(place)) {
        if (!touched->GetComponentInParent<JTouchInput>()) return touched;
    }
    return nullptr;
}

/// The child of a list in which this lies.
Ref<GameObject> RowOf(Ref<GameObject> object) {
    for (Ref<GameObject> list = object->Parent(); list; object = list, list = list->Parent()) {
        if (list->GetComponent<HasRows>()) return object;
    }
    return nullptr;
}

/// On the button, and in its row.
size_t WordsOf(const Button& button) {
    const size_t words = HashWords(button.Object(), HashWords(button.caption, 0));
    const Ref<GameObject> row = RowOf(button.Object());
    return row ? HashWords(*row, words) : words;
}

size_t PriceOf(const Button& button) {
    const std::hash<std::string> hash;
    size_t price = hash(button.caption);
    for (const Ref<Label>& label : button.Object().GetComponentsInChildren<Label>())
        price = price * 31 + hash(label->text);
    return price;
}

bool Shows(const GameObject& button, const std::vector<std::string>& icons) {
    return std::ranges::any_of(button.GetComponentsInChildren<Image>(), [&](const Ref<Image>& image) {
        return !image->picture.empty() && std::ranges::count(icons, image->picture) > 0;
    });
}

bool CostsMoney(const GameObject& button) {
    const Ref<JOrlixIAP> store = JOrlixIAP::Instance();
    return store && std::ranges::any_of(button.GetComponentsInChildren<Label>(), [&](const Ref<Label>& label) {
               return std::ranges::count(store->iapV4ProductList, label->text, &IAPV4::IAPV4Product::displayPrice) > 0;
           });
}

void PutOver(GameObject& cover, const Rect& pixels) {
    Layout layout = cover.GetLayout();
    layout.offset = Screen::ToUnits(pixels.Center());
    layout.size = Screen::ToUnits(pixels.Size());
    cover.SetLayout(layout);
}

}  // namespace

void SecondTapGuard::LearnIcons() {
    _dearIcons.clear();
    for (const char* assetId : kDear) _dearIcons.push_back(ResourceManager::GetSprite_AssetIcon(assetId));
    _goldIcon = {ResourceManager::GetSprite_AssetIcon(AssetId::Asset_Gold)};
}

bool SecondTapGuard::IsDear(const GameObject& button) const { return Shows(button, _dearIcons) || CostsMoney(button); }
bool SecondTapGuard::Spends(const GameObject& button) const { return IsDear(button) || Shows(button, _goldIcon); }

SecondTapGuard::Offer SecondTapGuard::Read(const Ref<GameObject>& touched) const {
    Offer offer;
    for (offer.object = TutorialManager::MeantBy(touched); offer.object; offer.object = offer.object->Parent()) {
        const auto own = offer.object->OwnedComponents();
        if (std::ranges::any_of(own, [](const auto& one) { return one->Class().HasPointerHook(); })) break;
    }
    const Ref<Button> button = offer.object ? offer.object->GetComponent<Button>() : nullptr;
    if (!button) return offer;  // words may be written while he reads them
    offer.words = WordsOf(*button);
    offer.isDear = IsDear(*offer.object);
    if (Spends(*offer.object)) offer.price = PriceOf(*button);
    return offer;
}

bool SecondTapGuard::Price::IsThatOf(const Price& other) const {
    const float way = (place.Center() - other.place.Center()).Length();
    return offer.IsThatOf(other.offer) && way < std::min(place.width, place.height) / 2;
}

std::vector<SecondTapGuard::Price> SecondTapGuard::PricesOnScreen() const {
    std::vector<Price> prices;
    for (const Ref<GameObject>& touched : Input::AllTouchable()) {
        if (!touched->GetComponent<Button>() || !Spends(*touched)) continue;
        const Rect place = Input::TouchablePartOf(*touched);
        if (FrontAt(place.Center()) != touched) continue;  // what lies on it would take no tap, either
        prices.push_back({.offer = Read(touched), .place = place});
    }
    return prices;
}

SecondTapGuard::Offer SecondTapGuard::InFront() const {
    const Ref<GameObject> touched = FrontAt(_place);
    return touched ? Read(touched) : Offer();
}

bool SecondTapGuard::IsPressed(const Offer& offer) const {
    return offer.object && offer.IsThatOf(_pressed) && offer.price == _pressed.price;
}

void SecondTapGuard::OnLateFrame() {
    FollowFinger();
    const Ref<GameObject> screen = _pressed.object ? _pressed.object->Parent() : nullptr;
    if (!screen || !screen->IsActiveInHierarchy()) _pressed = {};
    const double now = Time::Real();
    GuardPlaceOfTap(now);
    GuardPrices(now);
}

void SecondTapGuard::GuardPlaceOfTap(double now) {
    const bool isLocked = !JTouchInput::Instance()->AllowUIInput();
    if (isLocked) _tappedAt = std::max(_tappedAt, now);
    if (isLocked && _pressed.isDear) {
        _paid = std::exchange(_pressed, {});
        _tapped = {};
    }
    if (!_isFollowed || now > _tappedAt + kFingerStays) return Cover(false);

    const Offer offer = InFront();
    if (!offer.IsThatOf(_present) || isLocked) _changedAt = now;
    _present = offer;
    double freeAt = _changedAt + (offer.isDear && !offer.IsThatOf(_paid) ? kPauseBeforePaying : kPause);
    if (offer.isDear) freeAt = std::max(freeAt, _swallowedAt + kRhythm);
    if (now >= freeAt) _tapped = offer;  // he has seen it by now
    Cover(!offer.IsThatOf(_tapped) && !IsPressed(offer));
}

/// What he has pressed is read at once, before anything has come of it. A press on the cover is none, but it shows that
/// he still taps without a look.
void SecondTapGuard::FollowFinger() {
    for (const Touch& touch : Input::Touches()) {
        const Ref<GameObject> front = Input::FrontAt(touch.place);
        if (touch.phase == TouchPhase::Began && front && front->IsWithin(Object())) {
            _tappedAt = _swallowedAt = Time::Real();
        } else if (touch.phase == TouchPhase::Began) {
            LearnIcons();
            const bool tapsOn = _isFollowed && Time::Real() <= _tappedAt + kFingerStays &&
                                Screen::ToUnits(touch.place - _place).Length() < kUnderTheFinger;
            const Offer before = _present;
            const bool hasJustChanged = tapsOn && !InFront().IsThatOf(before);
            _place = touch.place;
            _pressed = _tapped = _present = InFront();
            if (hasJustChanged) {  // in this very frame, so that he hasn't seen it
                _pressed = _tapped = before;
                _changedAt = Time::Real();
            }
            if (!_pressed.IsThatOf(_paid)) _paid = {};
            _finger = touch.finger;
            _isFollowed = false;
        }
        if (touch.IsLifted() && touch.finger == _finger) {
            _finger = kNone;
            _isFollowed =
                touch.phase == TouchPhase::Ended && Screen::ToUnits(touch.place - _place).Length() < kLongestTap;
            _tappedAt = Time::Real();
        }
    }
}

/// What a drag has moved, he has moved himself.
void SecondTapGuard::GuardPrices(double now) {
    if (_finger != kNone || (_isFollowed && now <= _tappedAt + kFingerStays)) {
        std::vector<Price> present = PricesOnScreen();
        for (Price& price : present) {
            if (!_prices) break;
            const auto known = std::ranges::find_if(*_prices, [&](const Price& one) { return price.IsThatOf(one); });
            if (known != _prices->end())
                price = *known;
            else if (!(price.place.Contains(_place) && IsPressed(price.offer)))
                price.changedAt = now;
        }
        _prices = std::move(present);
    } else {
        _prices.reset();
    }
    CoverPrices(now);
}

void SecondTapGuard::CoverPrices(double now) {
    size_t covered = 0;
    for (const Price& price : _prices.value_or(std::vector<Price>())) {
        if (now >= price.changedAt + kPauseElsewhere) continue;
        if (covered == _priceCovers.size()) _priceCovers.push_back(Instantiate(cover, Object()));
        GameObject& over = *_priceCovers[covered++];
        PutOver(over, price.place);
        over.SetActive(true);
    }
    for (; covered < _priceCovers.size(); ++covered) _priceCovers[covered]->SetActive(false);
}

/// All of what is dear: whoever pays by haste strays on its button.
void SecondTapGuard::Cover(bool isCovered) {
    if (isCovered) {
        const Vector2 size = Screen::ToPixels({kStrays, kStrays}), corner = _place - size / 2;
        Rect place{corner.x, corner.y, size.x, size.y};
        if (_present.isDear) place = Union(place, Input::TouchablePartOf(*_present.object));
        PutOver(*cover, place);
    }
    cover->SetActive(isCovered);
}
