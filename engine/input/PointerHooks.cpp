#include "engine/input/PointerHooks.h"

#include <algorithm>

#include "engine/input/Screen.h"
#include "engine/objects/Hooks.h"
#include "engine/objects/ObjectTree.h"

namespace detail {

namespace {

constexpr float kDragDistance = 10;  // units

struct PointerHook {
    Hook hook;
    const char* name;
    void (Component::*method)(const Pointer&);
};

constexpr PointerHook kDown{Hook::PointerDown, "OnPointerDown", &Component::OnPointerDown},
    kUp{Hook::PointerUp, "OnPointerUp", &Component::OnPointerUp},
    kClick{Hook::PointerClick, "OnPointerClick", &Component::OnPointerClick},
    kEnter{Hook::PointerEnter, "OnPointerEnter", &Component::OnPointerEnter},
    kExit{Hook::PointerExit, "OnPointerExit", &Component::OnPointerExit},
    kDragBegin{Hook::DragBegin, "OnDragBegin", &Component::OnDragBegin},
    kDrag{Hook::Drag, "OnDrag", &Component::OnDrag}, kDragEnd{Hook::DragEnd, "OnDragEnd", &Component::OnDragEnd};

bool Has(Component& component, Hook hook) {
    if (!component.Class().Has(hook) || !component.IsRunning()) return false;
    const PointerTrigger* trigger = component.As<PointerTrigger>();
    return !trigger || trigger->IsHeard(hook);
}

void Call(Ref<GameObject> object, const PointerHook& hook, const Pointer& pointer) {
    if (!object) return;
    const ConcernedComponents concerned;
    for (const auto& component : object->OwnedComponents()) concerned.Stack().push_back(component.get());
    concerned.ForEach([&](Component& component) {
        if (Has(component, hook.hook)) Hooks::Call(component, hook.name, hook.method, pointer);
    });
}

void TellTypistOfPress(Ref<GameObject> pressed) {
    const Ref<Component> typist = Input::PresentTypist().As<Component>();
    if (!typist || (pressed && pressed->IsWithin(typist->Object()))) return;
    try {
        Input::PresentTypist()->OnPressElsewhere();
    } catch (...) {
        Log::Caught("Typist", "OnPressElsewhere");
    }
}

/// The nearest at or above the object with a running component that has one of the hooks.
Ref<GameObject> Receiver(Ref<GameObject> object, std::initializer_list<Hook> hooks) {
    for (; object; object = object->Parent()) {
        for (const auto& component : object->OwnedComponents()) {
            if (std::ranges::any_of(hooks, [&](Hook hook) { return Has(*component, hook); })) return object;
        }
    }
    return nullptr;
}

}  // namespace

void PointerHooks::Tell(std::span<const Touch> touches, std::optional<Vector2> mouse) {
    for (const Touch& touch : touches) {
        if (isOn) Follow(FingerOf(touch.finger), touch);
    }
    if (mouse) FingerOf(0);
    for (Finger& finger : _fingers) {
        if (finger.isDown && !isOn) Lift(finger, false);
        if (finger.isDown) continue;
        const bool hovers = isOn && mouse && finger.pointer.finger == 0;
        if (hovers) finger.pointer = {.place = Screen::ToUnits(*mouse), .start = Screen::ToUnits(*mouse)};
        Hover(finger, hovers ? Input::FrontAt(*mouse) : nullptr);
    }
    std::erase_if(_fingers, [](const Finger& finger) { return !finger.isDown && !finger.entered && !finger.toExit; });
}

bool PointerHooks::IsHeldWithin(const GameObject& object) const {
    return std::ranges::any_of(_fingers, [&](const Finger& finger) {
        return finger.isDown && finger.pointer.pressed && finger.pointer.pressed->IsWithin(object);
    });
}

PointerHooks::Finger& PointerHooks::FingerOf(int32_t number) {
    const auto found = std::ranges::find(_fingers, number, [](const Finger& finger) { return finger.pointer.finger; });
    return found != _fingers.end() ? *found : _fingers.emplace_back(Finger{.pointer{.finger = number}});
}

void PointerHooks::Follow(Finger& finger, const Touch& touch) {
    if (touch.phase == TouchPhase::Began) return Press(finger, touch.place);
    if (!finger.isDown) return;
    if (touch.phase != TouchPhase::Canceled) Move(finger, touch.place);
    if (touch.IsLifted()) Lift(finger, touch.phase == TouchPhase::Ended);
}

void PointerHooks::Press(Finger& finger, Vector2 place) {
    const Ref<GameObject> pressed = Input::FrontAt(place);
    const Vector2 units = Screen::ToUnits(place);
    finger.pointer = {.finger = finger.pointer.finger, .place = units, .start = units, .pressed = pressed};
    finger.isDown = true;
    finger.toLift = Receiver(pressed, {Hook::PointerUp});
    finger.toClick = Receiver(pressed, {Hook::PointerClick});
    const Ref<GameObject> toPress = Receiver(pressed, {Hook::PointerDown});
    TellTypistOfPress(pressed);
    Hover(finger, pressed);
    Call(toPress, kDown, finger.pointer);
}

void PointerHooks::Move(Finger& finger, Vector2 place) {
    Pointer& pointer = finger.pointer;
    const Vector2 units = Screen::ToUnits(place);
    pointer.moved = units - std::exchange(pointer.place, units);
    Hover(finger, Input::FrontAt(place));
    if (!pointer.isDrag && (units - pointer.start).Length() > kDragDistance) BeginDrag(finger);
    if (pointer.moved != Vector2{}) Call(finger.dragged, kDrag, pointer);
}

// One object gets all three hooks of a drag: a slider in a list must not begin a drag of the list.
void PointerHooks::BeginDrag(Finger& finger) {
    Pointer& pointer = finger.pointer;
    pointer.isDrag = true;
    pointer.moved = pointer.place - pointer.start;
    finger.dragged = Receiver(pointer.pressed, {Hook::DragBegin, Hook::Drag, Hook::DragEnd});
    if (!finger.dragged) return;
    if (finger.toClick != finger.dragged) finger.toClick = nullptr;
    if (finger.toLift != finger.dragged) Call(std::exchange(finger.toLift, nullptr), kUp, pointer);
    Call(finger.dragged, kDragBegin, pointer);
}

void PointerHooks::Lift(Finger& finger, bool mayClick) {
    const Pointer& pointer = finger.pointer;
    const Ref<GameObject> toClick = std::exchange(finger.toClick, nullptr);
    const bool isClick = mayClick && Receiver(pointer.over, {Hook::PointerClick}) == toClick;
    finger.isDown = false;
    Call(std::exchange(finger.toLift, nullptr), kUp, pointer);
    if (isClick && isOn) Call(toClick, kClick, pointer);
    Call(std::exchange(finger.dragged, nullptr), kDragEnd, pointer);
}

void PointerHooks::Hover(Finger& finger, Ref<GameObject> over) {
    finger.pointer.over = over;
    const Ref<GameObject> toExit = Receiver(over, {Hook::PointerExit}), entered = Receiver(over, {Hook::PointerEnter});
    if (toExit != finger.toExit) Call(std::exchange(finger.toExit, toExit), kExit, finger.pointer);
    if (std::exchange(finger.entered, entered) != entered) Call(entered, kEnter, finger.pointer);
}

}  // namespace detail
