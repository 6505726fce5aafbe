#include <algorithm>

#include "client/DOduradira/Services/JTouchInput.h"
#include "client/game/kit/InputBlockers.h"
#include "engine/draw/Draw.h"

void JTouchInput::Refresh_Resolution() {
    const Vector2 screen = Draw::ScreenSize();
    _guiScale = std::min(screen.x / screenWidth, screen.y / screenHeight);
}

void JTouchInput::Set_RayHitLayer(LayerType layer) {
    Refresh_Resolution();
    _rayHitLayer = int32_t(layer);
    if (_touchFloor) _touchFloor->layer = int32_t(raycastHitLayer);
}

Ref<GameObject> JTouchInput::Create_JTouchInput_TouchFloor(float width, float depth) {
    if (_touchFloor) Destroy(_touchFloor);
    _touchFloor = GameObject::Create("TouchFloorCollider", Object());
    _touchFloor->SetPosition({});
    _touchFloor->layer = int32_t(raycastHitLayer);
    const Ref<BoxCollider> box = _touchFloor->AddComponent<BoxCollider>();
    box->center = {0, -0.5f, 0};
    box->sides = {width, 1, depth};
    return _touchFloor;
}

const FingerInput* JTouchInput::Get_FirstFingerInput() const {
    return fingerInputDic.empty() ? nullptr : &fingerInputDic.begin()->second;
}

bool JTouchInput::IsInputDrag() const {
    return fingerInputDic.size() > 1 || (fingerInputDic.size() == 1 && Get_FirstFingerInput()->isDragging);
}

bool JTouchInput::IsInRaycastTouchArea(Vector2 position) {
    return std::ranges::any_of(Input::Under(position), [](const Ref<GameObject>& hit) {
        return JAddGraphicRaycaster::Covers(*hit) && !hit->GetComponentInParent<JIgnoreBlockTouch>();
    });
}

void JTouchInput::UpdateFingers() {
    const std::span<const Touch> touches = Input::Touches();
    if (!touches.empty()) _lastAnyInputRealTime = Time::Real();
    _isPointerOverGui = Input::IsCanvasInputOn() && Input::IsPointerOverCanvas();
    Refresh_Resolution();  // a window may have any size at any time

    for (const auto& [id, finger] : fingerInputDic) {
        if (finger.IsLifted()) fingerInputDic.Remove(id);
    }
    if (!AllowRayInput()) return;

    _isDoubleTouch = false;
    emulatesTouches ? FollowMouse(touches) : FollowTouches(touches);
}

void JTouchInput::FollowTouches(std::span<const Touch> touches) {
    if (touches.empty() || (touches.size() == 1 && touches[0].phase == TouchPhase::Began)) fingerInputDic.clear();
    for (const Touch& touch : touches) {
        if (fingerInputDic.Contains(touch.finger)) {
            UpdateFinger(touch.finger, touch.phase, touch.place);
        } else if (!touch.IsLifted()) {  // also one that has slid off a widget
            if (touch.phase == TouchPhase::Began) CountTouch();
            BeginFinger(touch.finger, touch.place);
        }
    }
}

void JTouchInput::FollowMouse(std::span<const Touch> touches) {
    if (touches.empty()) {
        return _pinnedFinger ? UpdateFinger(0, TouchPhase::Moved, *_pinnedFinger) : fingerInputDic.clear();
    }
    const Touch& mouse = touches[0];
    if (mouse.phase == TouchPhase::Began) return PressMouse(mouse.place);

    UpdateFinger(_pinnedFinger ? 1 : 0, mouse.IsLifted() ? TouchPhase::Ended : TouchPhase::Moved, mouse.place);
    if (!mouse.IsLifted()) return;
    ++_doubleTouchStack;
    _lastTouchedTime = Time::Game();
}

void JTouchInput::PressMouse(Vector2 point) {
    NoticeDoubleTouch(1);
    if (!Input::IsHeld(Key::Control)) return BeginFinger(_pinnedFinger ? 1 : 0, point);

    fingerInputDic.Remove(0);
    _pinnedFinger = _pinnedFinger ? std::nullopt : std::optional(point);
    if (_pinnedFinger) BeginFinger(0, point);
}

void JTouchInput::BeginFinger(int32_t id, Vector2 point) {
    fingerInputDic.Remove(id);
    if (IsInRaycastTouchArea(point)) return;
    fingerInputDic.Add(id, {.fingerId = id, .jTouchInput = this})->Update(TouchPhase::Began, point);
}

void JTouchInput::UpdateFinger(int32_t id, TouchPhase phase, Vector2 point) {
    if (FingerInput* finger = fingerInputDic.Find(id)) finger->Update(phase, point);
}

void JTouchInput::CountTouch() {
    ++_doubleTouchStack;
    NoticeDoubleTouch(2);
    _lastTouchedTime = Time::Game();
}

void JTouchInput::NoticeDoubleTouch(int32_t leastCount) {
    if (_doubleTouchStack < leastCount || Time::Game() - _lastTouchedTime > doubleTouchDelay) return;
    _isDoubleTouch = true;
    _doubleTouchStack = 0;
}
