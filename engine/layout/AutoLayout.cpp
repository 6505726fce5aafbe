#include "engine/layout/AutoLayout.h"

#include "engine/canvas/CoversScreen.h"
#include "engine/canvas/FadesAway.h"
#include "engine/canvas/Staging.h"
#include "engine/device/Application.h"
#include "engine/layout/Pane.h"
#include "engine/layout/Placer.h"
#include "engine/layout/WindowEvents.h"
#include "engine/motion/Tween.h"
#include "engine/objects/PerWorld.h"

COMPONENT(AutoLayout);
COMPONENT(CellLayout);
COMPONENT(LayoutCloseButton);
COMPONENT(LayoutPageButton);

using detail::layout::Chrome;
using detail::layout::Memory;
using detail::layout::Placer;

namespace {

constexpr Color kVeil{0.169f, 0.137f, 0.314f, 0.65f};
constexpr float kPopupSeconds = 0.22f, kClosingSeconds = 0.13f, kSmallest = 0.86f, kOvershoot = 0.05f;
constexpr float kRiseSeconds = 0.26f, kRibbonLag = 0.06f, kRise = 40;
constexpr float kNarrowestFull = 1000;
constexpr Vector2 kWholeDesign{1280, 720};  // the part of the screen that every device shows

PerWorld<Event<>> onOpen, onClose;

/// Up to a little more than its size, and back.
float PopupScale(float share) {
    constexpr float kPeak = 0.6f;
    if (share < kPeak) return std::lerp(kSmallest, 1 + kOvershoot, Eased(Ease::OutQuad, share / kPeak));
    return std::lerp(1 + kOvershoot, 1.f, Eased(Ease::InOutQuad, (share - kPeak) / (1 - kPeak)));
}

/// Also in what a clip brings in.
void LiftRooms(const GameObject& object, float way) {
    for (const auto& child : object.OwnedChildren()) {
        if (child->GetComponent<CoversScreen>())
            child->SetLocalPosition({0, way, 0});
        else
            LiftRooms(*child, way);
    }
}

/// Who has laid a soft picture behind the window gives it a lighter one.
Color VeilOf(const GameObject& window) {
    const Ref<FadesAway> fading = window.GetComponent<FadesAway>();
    return fading && fading->veil.a > 0 ? fading->veil : kVeil;
}

/// Most who hide or destroy a window don't wait for it to close.
void LetFadeAway(GameObject& window, bool isFull, bool hasVeil) {
    const Ref<FadesAway> own = window.GetComponent<FadesAway>();
    FadesAway& fading = own ? *own : *window.AddComponent<FadesAway>();
    fading.seconds = kClosingSeconds;
    fading.smallest = isFull || Application::Settings().OnlyFades() ? 1 : kSmallest;
    fading.veil = hasVeil ? VeilOf(window) : Color{0, 0, 0, 0};
}

/// Canvases lay such a one over the whole screen, with its middle in the screen's.
bool IsTopCanvas(const GameObject& object) {
    const Ref<Canvas> canvas = Canvas::TopOf(object);
    return canvas && &canvas->Object() == &object;
}

class NoArguments final : public ComponentAction::Arguments {
    void Fill(const Type&, void*) override {}
};

}  // namespace

const Event<>& WindowEvents::OnOpen() { return *onOpen; }
const Event<>& WindowEvents::OnClose() { return *onClose; }

AutoLayout::AutoLayout() : _memory(std::make_unique<Memory>()), _chrome(std::make_unique<Chrome>()) {
    catchesTouch = true;
}
AutoLayout::~AutoLayout() = default;

void AutoLayout::OnEnable() {
    Object().isPlacedByHand |= IsTopCanvas(Object());
    ArrangeNow(Object());
    if (!hasMotion || !hasFrame) return;
    LetFadeAway(Object(), Object().Size().x >= kNarrowestFull, hasVeil);
    onOpen->Raise();
    Open();
}

void AutoLayout::OnDisable() {
    _motion.Stop();
    const Ref<FadesAway> fading = GetComponent<FadesAway>();
    if (fading && fading->WasSeen() && !_isClosing) onClose->Raise();
    _isClosing = false;
    SetPose({});
}

AutoLayout::Circumstances AutoLayout::Present() const {
    return {ScreenInParent(Object()), arranges, hasCloseButton, hasFrame};
}

bool AutoLayout::HasChanged() const {
    return Present() != _arrangedIn || _memory->mustTurnPage || _memory->HasOtherTab();
}

void AutoLayout::Arrange() {
    _arrangedIn = Present();
    if (arranges && !hasFrame && !Object().isPlacedByHand) Object().SetLayout({.anchors{0, 0, 1, 1}});
    if (!arranges && !Object().isPlacedByHand)
        SetPlaceInParent(Object(), detail::layout::Around(_arrangedIn.screen.Center(), kWholeDesign));
    Placer placer(Object(), *_memory);
    *_chrome = {};
    if (!arranges)
        placer.PlaceByTemplate();
    else if (hasFrame)
        *_chrome = placer.PlaceWindow(_arrangedIn.screen, hasCloseButton);
    else
        placer.PlaceArea();
}

void AutoLayout::ShowPage(size_t index) { _memory->mustTurnPage |= std::exchange(_memory->page, index) != index; }

Playing AutoLayout::Open() {
    _motion.Stop();
    _isClosing = false;
    SetOpened(0);
    const float seconds = Object().Size().x >= kNarrowestFull ? kRiseSeconds + kRibbonLag : kPopupSeconds;
    return _motion = Tween({this, &AutoLayout::SetOpened}, seconds, {.ease = Ease::Linear, .pace = Pace::Real});
}

Playing AutoLayout::Close() {
    if (!IsRunning()) return Object().SetActive(false), Playing();
    if (std::exchange(_isClosing, true)) return _motion;
    onClose->Raise();
    _motion.Stop();
    SetClosed(0);
    _motion = Tween({this, &AutoLayout::SetClosed}, kClosingSeconds, {.ease = Ease::InQuad, .pace = Pace::Real});
    StartRoutine(HideWhenClosed());
    return _motion;
}

Routine AutoLayout::HideWhenClosed() {
    if (co_await _motion) Object().SetActive(false);
}

void AutoLayout::SetOpened(float share) {
    if (!hasMotion || !hasFrame) return SetPose({});
    if (Object().Size().x < kNarrowestFull) return SetPose({Eased(Ease::OutQuad, share * 2), PopupScale(share)});
    const float seconds = share * (kRiseSeconds + kRibbonLag), risen = Eased(Ease::OutCubic, seconds / kRiseSeconds);
    const float followed = Eased(Ease::OutCubic, (seconds - kRibbonLag) / kRiseSeconds);
    SetPose({.alpha = risen, .drop = kRise * (1 - risen), .ribbonAlpha = share < 1 ? followed : 1});
}

void AutoLayout::SetClosed(float share) {
    const bool isFull = Object().Size().x >= kNarrowestFull;
    SetPose({1 - share, isFull ? 1 : std::lerp(1.f, kSmallest, share), isFull ? kRise * share : 0});
}

void AutoLayout::SetPose(const Pose& pose) {
    const Pose before = std::exchange(_pose, Application::Settings().OnlyFades() ? Pose{pose.alpha} : pose);
    if (_pose.scale != before.scale) Object().SetLocalScale({_pose.scale, _pose.scale, 1});
    if (_pose.drop != before.drop) Drop(_pose.drop);
    if (const Ref<Staging> staging = IsRunning() ? &Staging::Of(Object()) : GetComponent<Staging>()) {
        staging->alpha = _pose.alpha;
        staging->takesInput = !_isClosing;
    }
    if (_chrome->titleObject && _pose.ribbonAlpha != before.ribbonAlpha)
        Staging::Of(*_chrome->titleObject).alpha = _pose.ribbonAlpha;
}

/// A room stays where it is, since it has no more than the screen.
void AutoLayout::Drop(float way) {
    const Vector2 middle = Screen::Size() / 2;
    IsTopCanvas(Object()) ? Object().SetPosition({middle.x, middle.y - way, 0})
                          : Object().SetLocalPosition({0, -way, 0});
    LiftRooms(Object(), way);
}

/// More than the screen, since it shrinks and moves with the window.
Rect AutoLayout::VeilPlace() const {
    const Vector2 reach = Screen::Size() * 2;
    return {-reach.x, -reach.y, 2 * reach.x + Object().Size().x, 2 * reach.y + Object().Size().y};
}

std::optional<Rect> AutoLayout::TouchedPart() const {
    if (!hasFrame) return GetComponent<LayoutPaneDrags>() ? std::nullopt : std::optional(Rect{});
    return hasVeil ? std::optional(VeilPlace()) : std::nullopt;
}

void AutoLayout::Draw(const Pen& pen) {
    if (!hasFrame) return;
    if (hasVeil) pen.Fill(VeilPlace(), VeilOf(Object()));
    if (const Ref<FadesAway> fading = GetComponent<FadesAway>()) fading->Begin();
    pen.Surface(_chrome->frame, pen.Whole());
    const Pen faded = pen.Faded(_pose.ribbonAlpha);
    faded.Surface("ribbon", _chrome->ribbon);
    if (!_chrome->title.empty())
        faded.Text(_chrome->title, TextStyle::Of(TextLook::Title),
                   Surfaces::ShapeOf("ribbon").pad.Inside(_chrome->ribbon));
}

void CellLayout::Arrange() {
    Memory memory;
    Placer(Object(), memory).PlaceCell();
}

void LayoutCloseButton::CloseWindow() {
    const Ref<AutoLayout> layout = Object().GetComponentInParent<AutoLayout>();
    for (const auto& component : layout->Object().OwnedComponents()) {
        NoArguments none;
        if (const ComponentAction* close = component->Class().FindAction("Close")) return close->call(*component, none);
    }
    layout->Close();
}

void LayoutPageButton::ShowPage() {
    Object().GetComponentInParent<AutoLayout>()->ShowPage(size_t(Object().SiblingIndex()));
}
