#include "engine/input/Input.h"

#include <algorithm>
#include <variant>

#include "engine/base/Log.h"
#include "engine/device/Application.h"
#include "engine/draw/Draw.h"
#include "engine/input/PointerHooks.h"
#include "engine/input/Touchables.h"

namespace {

struct KeyStroke {
    Key key;
    bool isDown;
};

struct WheelTurn {
    Vector2 place;
    Vector2 wheel;
};

struct FingerMove {
    Touch touch;
    bool isMouse = false;
};

struct FocusLoss {};

using Fed = std::variant<FingerMove, WheelTurn, KeyStroke, std::string, FocusLoss>;

constexpr uint32_t BitOf(Key key) { return 1u << int(key); }

/// Each Take says false for what has to wait for the next frame, so that it does not wipe out what this one shows.
struct InputState {
    std::vector<Fed> waiting;
    std::vector<Touch> touches;
    Vector2 pointerPlace, wheel;
    std::optional<Vector2> mouse;  // none once a finger has touched
    uint32_t released = 0, held = 0;
    Ref<Typist> typist;
    detail::PointerHooks hooks;

    void BeginFrame() {
        std::erase_if(touches, [](const Touch& touch) { return touch.IsLifted(); });
        for (Touch& touch : touches) touch.phase = TouchPhase::Stationary;
        wheel = {};
        released = 0;

        // A typist may feed more meanwhile, hence the copies.
        size_t taken = 0;
        const auto take = [this](const auto& one) { return Take(one); };
        for (const size_t count = waiting.size(); taken < count && std::visit(take, Fed(waiting[taken]));) ++taken;
        waiting.erase(waiting.begin(), waiting.begin() + ptrdiff_t(taken));
        hooks.Tell(touches, mouse);
    }

    bool Take(const FingerMove& move) {
        const auto known = std::ranges::find(touches, move.touch.finger, &Touch::finger);
        if (known == touches.end()) {
            const bool hasRoom = touches.empty() || Application::Settings().isMultiTouchEnabled;
            if (move.touch.phase == TouchPhase::Began && !hasRoom && touches.front().IsLifted()) return false;
            if (move.touch.phase == TouchPhase::Began && hasRoom) touches.push_back(move.touch);
        } else if (!Continue(*known, move.touch)) {
            return false;
        }
        pointerPlace = move.touch.place;
        mouse = move.isMouse ? std::optional(pointerPlace) : std::nullopt;
        return true;
    }

    static bool Continue(Touch& touch, const Touch& next) {
        const bool isMove = next.phase == TouchPhase::Moved || next.phase == TouchPhase::Stationary;
        if (touch.phase != TouchPhase::Stationary && !(touch.phase == TouchPhase::Moved && isMove)) return false;
        if (next.phase == TouchPhase::Began) {  // its end was lost
            touch.phase = TouchPhase::Canceled;
            return false;
        }
        if (isMove && next.place == touch.place) return true;
        touch = {next.finger, isMove ? TouchPhase::Moved : next.phase, next.place};
        return true;
    }

    bool Take(const WheelTurn& move) {
        wheel += move.wheel;
        mouse = pointerPlace = move.place;
        return true;
    }

    bool Take(const KeyStroke& stroke) {
        const uint32_t bit = BitOf(stroke.key);
        if (HasPressOrLift() || (released & bit)) return false;
        if (typist && stroke.key == Key::Back) {
            held &= ~bit;
            if (!stroke.isDown) TellTypist([&] { typist->OnKey(Key::Back); });
        } else if (stroke.isDown) {
            held |= bit;
            if (typist) TellTypist([&] { typist->OnKey(stroke.key); });
        } else {
            released |= bit;
            held &= ~bit;
        }
        return true;
    }

    bool Take(const std::string& text) {
        if (HasPressOrLift()) return false;
        if (typist) TellTypist([&] { typist->OnTyped(text); });
        return true;
    }

    bool Take(FocusLoss) {
        if (std::ranges::any_of(touches, [](const Touch& one) { return one.phase != TouchPhase::Stationary; }))
            return false;
        for (Touch& touch : touches) touch.phase = TouchPhase::Canceled;
        held = 0;
        mouse.reset();
        return true;
    }

    /// Its hooks may choose another typist, so keys wait for them.
    bool HasPressOrLift() const {
        return std::ranges::any_of(touches,
                                   [](const Touch& one) { return one.phase == TouchPhase::Began || one.IsLifted(); });
    }

    static void TellTypist(auto tell) {
        try {
            tell();
        } catch (...) {
            Log::Caught("Typist");
        }
    }
};

[[clang::no_destroy]] InputState input;

}  // namespace

void detail::BeginInputFrame() { input.BeginFrame(); }

void detail::ResetInput() {
    input = {};
    Touchables::Clear();
}

std::span<const Touch> Input::Touches() { return input.touches; }
Vector2 Input::PointerPlace() { return input.pointerPlace; }
Vector2 Input::Wheel() { return input.wheel; }

bool Input::WasReleased(Key key) { return input.released & BitOf(key); }
bool Input::IsHeld(Key key) { return input.held & BitOf(key); }
void Input::SetTypist(Ref<Typist> typist) { input.typist = typist; }
Ref<Typist> Input::PresentTypist() { return input.typist; }

bool Input::IsPointerOverCanvas() {
    return (input.mouse && FrontAt(*input.mouse)) ||
           std::ranges::any_of(input.touches, [](const Touch& touch) { return bool(FrontAt(touch.place)); });
}

bool Input::IsPointerOverCanvas(int32_t finger) {
    const auto touch = std::ranges::find(input.touches, finger, &Touch::finger);
    if (touch != input.touches.end()) return bool(FrontAt(touch->place));
    return finger == 0 && input.mouse && FrontAt(*input.mouse);
}

bool Input::IsHeldWithin(const GameObject& object) { return input.hooks.IsHeldWithin(object); }

void Input::SetCanvasInput(bool isOn) { input.hooks.isOn = isOn; }
bool Input::IsCanvasInputOn() { return input.hooks.isOn; }

void Input::Feed(Touch touch) { input.waiting.emplace_back(FingerMove{touch}); }

void Input::Feed(Key key) {
    input.waiting.emplace_back(KeyStroke{key, true});
    input.waiting.emplace_back(KeyStroke{key, false});
}

void Input::Feed(std::string_view typed) { input.waiting.emplace_back(std::string(typed)); }

void Input::Feed(const WindowEvent& event) {
    using enum WindowEvent::Kind;
    const Vector2 place{event.place.x, Draw::ScreenSize().y - event.place.y};
    const bool isMouse = event.finger == WindowEvent::kMouse;
    const auto feed = [](auto fed) { input.waiting.emplace_back(std::move(fed)); };
    const auto feedFinger = [&](TouchPhase phase) {
        feed(FingerMove{{isMouse ? 0 : event.finger, phase, place}, isMouse});
    };
    switch (event.kind) {
        case PointerDown: return feedFinger(TouchPhase::Began);
        case PointerMove: return feedFinger(TouchPhase::Moved);
        case PointerUp: return feedFinger(TouchPhase::Ended);
        case WindowEvent::Kind::Wheel: return feed(WheelTurn{place, event.turned});
        case KeyDown: return feed(KeyStroke{event.key, true});
        case KeyUp: return feed(KeyStroke{event.key, false});
        case WindowEvent::Kind::Typed: return feed(event.text);
        case FocusLost: return feed(FocusLoss{});
        default: return;
    }
}

bool Input::IsWaiting() { return !input.waiting.empty(); }
