#include "engine/widgets/Button.h"

#include <algorithm>
#include <numbers>

#include "engine/canvas/JoinedName.h"
#include "engine/device/Application.h"
#include "engine/draw/Text.h"
#include "engine/motion/Ease.h"
#include "engine/objects/PerWorld.h"
#include "engine/objects/Time.h"
#include "engine/widgets/Caption.h"

COMPONENT(Button);

namespace {

constexpr float kSecondsDown = 0.06f, kSecondsUp = 0.12f;
constexpr float kDepth = 4;       // units by which the pressed face lies lower
constexpr float kSwell = 0.04f;   // beyond its size, on the way up
constexpr float kShrink = 0.06f;  // of a round one, which has no pressed face
constexpr float kDim = 0.3f;      // in its place, where effects are reduced
constexpr float kIconSize = 30, kIconGap = 6;

PerWorld<Event<>> onAnySounds;

bool IsRound(std::string_view look) { return look.starts_with("round_"); }
bool HasPressedFace(std::string_view look) { return look.starts_with("button_"); }

/// Draws as far into a press as the button is. A card lies lower, with all that is on it.
Pen Pressing(const Pen& pen, std::string_view look, float sunk, float rising) {
    if (HasPressedFace(look)) sunk = 0;
    if (sunk == 0 && rising == 0) return pen;
    if (Application::Settings().OnlyFades()) return pen.Faded(1 - kDim * sunk);
    if (!IsRound(look) && !HasPressedFace(look)) return pen.Moved({0, kDepth * sunk});
    return pen.Scaled(1 + kSwell * std::sin(rising * std::numbers::pi_v<float>) - kShrink * sunk);
}

/// A round surface is drawn whole, so its rim shrinks with it. An icon needs less room to its sides than words do.
Rect RoomOn(std::string_view surface, Rect whole, bool hasWords) {
    const SurfaceShape shape = Surfaces::ShapeOf(surface);
    Borders pad = shape.pad;
    if (IsRound(surface)) {
        const float share = 0.9f * whole.height / shape.size.y;
        pad = {pad.left * share, pad.top * share, pad.right * share, pad.bottom * share};
    } else if (!hasWords) {
        pad.left = pad.right = std::min(pad.left, pad.bottom);
    }
    return pad.Inside(whole);
}

}  // namespace

TextStyle Button::StyleOn(std::string_view surface) const {
    constexpr std::string_view kPaper[] = {"button_cream", "button_off", "tab_on", "card",  "card_on",
                                           "paper",        "chip_light", "slot",   "panel", "side_off"};
    TextStyle style = TextStyle::Of(std::ranges::count(kPaper, surface) > 0 ? TextLook::Value : TextLook::Button);
    if (surface == "button_off") style.color = Palette::kQuiet;
    if (secondLine > 0) style.size = 19;
    if (letterSize > 0) style.size = letterSize;
    return style;
}

Vector2 Button::WantedSize(float) const {
    if (IsRound(look)) return Surfaces::ShapeOf(look).size;
    const float words = Text::Measure(ShownCaption(), StyleOn(look)).x;
    return {std::max(150.f, words + (icon.empty() ? 0 : kIconSize + kIconGap) + 40), secondLine > 0 ? 72.f : 60.f};
}

const std::string& Button::ShownCaption() const {
    static const std::string kNone;
    if (!hasCaption || IsRound(look)) return kNone;
    if (!caption.empty() || look.empty()) return caption;
    if (_name != Object().name) {
        _name = Object().name;
        const bool isListItem = _name.ends_with("Prototype");  // whose own parts say what it is
        _wordsOfName = isListItem ? "" : CaptionFor(_name);
    }
    return _wordsOfName;
}

void Button::Draw(const Pen& pen) {
    const bool isOff = !LooksInteractable(pen), hasFaces = HasPressedFace(look);
    const std::string_view surface = isOff && hasFaces ? std::string_view("button_off") : look;
    const bool isFaint = isOff && !hasFaces && !look.ends_with("_on");  // a chosen tab can't be pressed, and shines
    const float depth = Eased(Ease::OutQuad, _sunk);
    const Pen moved = Pressing(pen, look, depth, _rising).Faded(isFaint ? 0.55f : 1);

    const JoinedName pressed(surface, "_down");
    moved.Surface(depth > 0.5f && Surfaces::Has(pressed) ? pressed : surface, pen.Whole(), color);

    Rect room = surface.empty() ? pen.Whole() : RoomOn(surface, pen.Whole(), !ShownCaption().empty());
    if (hasFaces) room.y += kDepth * depth;
    room.height -= secondLine;
    DrawContent(moved.Faded(color.a), room, surface);
}

void Button::DrawContent(const Pen& pen, Rect room, std::string_view surface) const {
    const std::string& words = ShownCaption();
    if (words.empty()) return pen.Icon(icon, room);
    const TextStyle style = StyleOn(surface);
    if (!icon.empty()) {
        const float side = std::min(kIconSize, room.height), lead = side + kIconGap;
        const float width = std::min(Text::Measure(words, style).x, room.width - lead);
        const float left = room.Center().x - (lead + width) / 2;
        pen.Icon(icon, {left, room.y, side, room.height});
        room = {left + lead, room.y, width, room.height};
    }
    pen.Text(words, style, room);
}

void Button::OnAwake() {
    if (translateId) translateId(caption);
}

void Button::OnLateFrame() {
    if (!_isHeld && _sunk == 0 && _rising == 0) return;
    const float seconds = Time::UnscaledDelta();
    if (Application::Settings().OnlyFades()) {
        _sunk = IsPressed() ? 1 : 0;
        _rising = 0;
    } else if (IsPressed()) {
        _sunk = std::min(_sunk + seconds / kSecondsDown, 1.f);
        _rising = 1;
    } else {
        _sunk = std::max(_sunk - 2 * seconds / kSecondsUp, 0.f);
        _rising = std::max(_rising - seconds / kSecondsUp, 0.f);
    }
    if (!IsRound(look)) Object().SetChildShift({0, -kDepth * Eased(Ease::OutQuad, _sunk)});
}

void Button::OnDisable() {
    if (_sunk > 0) Object().SetChildShift({});
    _isHeld = false;
    _sunk = _rising = 0;
}

void Button::OnPointerDown(const Pointer& pointer) {
    if (_isHeld || !IsInteractable()) return;
    _isHeld = _isUnderFinger = true;
    _finger = pointer.finger;
}

void Button::OnPointerUp(const Pointer& pointer) {
    if (pointer.finger == _finger) _isHeld = false;
}

void Button::OnPointerEnter(const Pointer& pointer) {
    if (pointer.finger == _finger) _isUnderFinger = true;
}

void Button::OnPointerExit(const Pointer& pointer) {
    if (pointer.finger == _finger) _isUnderFinger = false;
}

void Button::OnPointerClick(const Pointer&) {
    if (!IsInteractable()) return onRefused.Raise();
    if (hasSound) onAnySounds->Raise();
    onClick.Raise();
}

const Event<>& Button::OnAnySounds() { return *onAnySounds; }
