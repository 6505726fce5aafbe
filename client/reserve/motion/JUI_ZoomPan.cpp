/*
 * Moves and scales a panel by touch. In each frame OnFrame reads the fingers in the parent's
 * space, lets Pan and then Zoom change _calculatingPos, limits it and writes it to the object
 * last. Two fingers pan and zoom at once, from the same pair. Drag measures the speed of a single
 * finger, and Glide uses it up once no finger is left. OnAwake has to run before OnEnable, which
 * puts back the scale and place kept there.
 */
#include "client/reserve/motion/JUI_ZoomPan.h"

#include <algorithm>
#include <cmath>

#include "client/DOduradira/Services/JTouchInput.h"
#include "engine/base/Log.h"
#include "engine/device/Application.h"
#include "engine/math/Scalars.h"
#include "engine/math/VectorMath.h"

COMPONENT(JUI_ZoomPan);

namespace {

using Limits = JUI_ZoomPan::Limits;

constexpr int32_t kFramesWithoutFlick = 4;  // after a pinch, so that a finger that stays does not throw the panel

Limits Between(const Limits& from, const Limits& to, float share) {
    const auto mix = [share](float a, float b) { return LerpUnclamped(a, b, share); };
    return {mix(from.left, to.left), mix(from.right, to.right), mix(from.top, to.top), mix(from.bottom, to.bottom)};
}

}  // namespace

bool JUI_ZoomPan::IsMinMaxScaleNotValid() const {
    const Vector3 scale = Object().LocalScale();
    const auto isBeyond = [&](float Vector3::* axis) {
        return scale.*axis < minLocalScale.*axis || scale.*axis > maxLocalScale.*axis;
    };
    return allowZoom && (isBeyond(&Vector3::x) || isBeyond(&Vector3::y) || isBeyond(&Vector3::z));
}

bool JUI_ZoomPan::IsAnchorMinMaxNotValid() const { return Object().GetLayout().anchors != Layout().anchors; }

void JUI_ZoomPan::OnAwake() {
    if (IsMinMaxScaleNotValid()) Log::Warning("[JUI_ZoomPan] " + Object().Path() + " begins beyond its limits");
    if (IsAnchorMinMaxNotValid()) {
        // Read before the layout changes and set again after it, so the panel keeps its local
        // position.
        const Vector3 place = Object().LocalPosition();
        Object().SetLayout({.size = Object().Size(), .pivot = Object().GetLayout().pivot});
        Object().SetLocalPosition(place);
    }
    _originalScale = Object().LocalScale();
    _originalPos = Object().LocalPosition().XY();
    // The axis with less room to grow has the larger quotient. From a scale of 1, 1 with maxima of
    // 2 and 3, x gives 0.5 against 0.33, so x measures the zoom.
    _isX_maxlimit = _originalScale.x / maxLocalScale.x > _originalScale.y / maxLocalScale.y;
}

void JUI_ZoomPan::OnEnable() {
    if (resetZoomOnEnable) Object().SetLocalScale(_originalScale);
    if (resetPanOnEnable) Object().SetLocalPosition(WithZ(_originalPos, 0));
    _isSwiping = false;
    // Starts as if the last pinch were long over, so a first drag can end in a flick.
    _framesSinceZoom = kFramesWithoutFlick;
    // The former setting is kept for OnDisable, which puts it back for the rest of the game.
    _prevMultiTouchEnabledValue = std::exchange(Application::Settings().isMultiTouchEnabled, true);
}

void JUI_ZoomPan::OnDisable() { Application::Settings().isMultiTouchEnabled = _prevMultiTouchEnabledValue; }

void JUI_ZoomPan::OnFrame() {
    const std::vector<Finger> fingers = ReadFingers();
    _calculatingPos = Object().LocalPosition().XY();
    ++_framesSinceZoom;
    if (JTouchInput::Instance()->AllowUIInput()) {
        if (fingers.size() > _prevInputCount) _isSwiping = false;
        // Other fingers may be the first two now, whose distance is no pinch.
        if (fingers.size() != _prevInputCount) _prevZoom_TwoInputsDistance = 0;
        // Pan goes before Zoom: ZoomTo measures from the fingers' middle to a panel that has
        // already followed them.
        if (allowPan) Pan(fingers);
        if (allowZoom && fingers.size() >= 2) Zoom(fingers[0], fingers[1]);
        if (panLimit) {
            // Taken after Zoom, since the limits can depend on the scale it has just set.
            const Limits limits = PresentLimits();
            _calculatingPos.x = std::min(std::max(_calculatingPos.x, limits.left), limits.right);
            // The y axis points up here, so top is the greater number and bounds from above.
            _calculatingPos.y = std::max(std::min(_calculatingPos.y, limits.top), limits.bottom);
        }
        Object().SetLocalPosition(WithZ(_calculatingPos, 0));
    }
    // Counted even while input is held back, so a finger that came down meanwhile isn't taken for
    // a new one later.
    _prevInputCount = fingers.size();
}

std::vector<JUI_ZoomPan::Finger> JUI_ZoomPan::ReadFingers() const {
    std::vector<Finger> fingers;
    const Ref<Canvas> canvas = Canvas::TopOf(Object());
    const Ref<GameObject> parent = Object().Parent();
    if (!canvas || !parent) return fingers;
    // A canvas 1080 units high on a screen of 2160 pixels gives 0.5 units for each pixel.
    const float unitsPerPixel = canvas->Object().Size().y / Screen::Size().y;
    const auto place = [&](Vector2 point) { return parent->ToLocal(WithZ(point * unitsPerPixel, 0)).XY(); };
    for (const auto& [id, finger] : JTouchInput::Instance()->Fingers()) {
        const Vector2 now = place(finger.currentPoint);
        // Both ends of the step are converted before they are subtracted, so the parent's own
        // place cancels out while its scale still counts.
        fingers.push_back({now, now - place(finger.currentPoint - finger.deltaPoint), finger.touchPhase});
    }
    return fingers;
}

// To move it

void JUI_ZoomPan::Pan(const std::vector<Finger>& fingers) {
    if (fingers.empty()) return Glide();
    if (fingers.size() == 1) return Drag(fingers[0]);
    _isSwiping = false;
    // The mean of both steps: if one finger rests and the other goes 10 units, the panel goes 5.
    _calculatingPos += (fingers[0].delta + fingers[1].delta) / 2;
    _prevDragTime = Time::Real();
}

void JUI_ZoomPan::Drag(const Finger& finger) {
    _isSwiping = false;
    if (finger.phase == TouchPhase::Began) return;
    if (finger.phase == TouchPhase::Ended || finger.phase == TouchPhase::Canceled) {
        // The frame of release doesn't move the panel. It starts the glide with the speed last
        // measured, and a speed of zero starts none.
        _swipeCurrentSpeed = _swipeSpeed;
        _isSwiping = _swipeSpeed != 0;
        return;
    }
    const float length = finger.delta.Length();
    const auto speed = float(length / (Time::Real() - _prevDragTime));
    if (_framesSinceZoom < kFramesWithoutFlick) {
        _swipeSpeed = 0;
    } else {
        _swipeDirection = length > 0.00001f ? finger.delta / length : Vector2();
        // Two steps at the same moment divide by zero; the speed measured before is kept then.
        if (std::isfinite(speed)) _swipeSpeed = speed;
    }
    _calculatingPos += finger.delta;
    _prevDragTime = Time::Real();
}

void JUI_ZoomPan::Glide() {
    if (!allowSwipe || !_isSwiping) return;
    // The loss is a fixed share of the starting speed, so the glide slows evenly. At 100 units a
    // second and a damping of 2 it loses 200 a second and stops after half a second, about 25
    // units on.
    _swipeCurrentSpeed -= _swipeSpeed * Time::Delta() * swipeDamping;
    _isSwiping = _swipeCurrentSpeed > 0;
    if (_isSwiping) _calculatingPos += _swipeDirection * (_swipeCurrentSpeed * Time::Delta());
}

// To zoom it

void JUI_ZoomPan::Zoom(const Finger& one, const Finger& other) {
    const float distance = (one.place - other.place).Length();
    // Without an earlier distance there is nothing to compare with, so this frame only measures
    // and the next one can zoom.
    if (one.phase == TouchPhase::Began || other.phase == TouchPhase::Began || _prevZoom_TwoInputsDistance == 0) {
        _prevZoom_TwoInputsDistance = distance;
        return;
    }
    const float ratio = distance / _prevZoom_TwoInputsDistance;
    if (!std::isfinite(ratio)) return;
    ZoomTo(Object().LocalScale() * ratio, ratio, (one.place + other.place) / 2);
    _prevZoom_TwoInputsDistance = distance;
    _framesSinceZoom = 0;
}

/// At a limit the other axis keeps the panel's form. Between them the place below the fingers stays there.
void JUI_ZoomPan::ZoomTo(Vector3 scale, float ratio, Vector2 center) {
    // The other axis is derived from the original proportions: with an original scale of 1, 0.5,
    // fitting x to 2 sets y to 1.
    const auto fitX = [&](float x) { scale.x = x, scale.y = _originalScale.y * (x / _originalScale.x); };
    const auto fitY = [&](float y) { scale.x = _originalScale.x * (y / _originalScale.y), scale.y = y; };
    if (scale.x > maxLocalScale.x) {
        fitX(maxLocalScale.x);
    } else if (scale.y > maxLocalScale.y) {
        fitY(maxLocalScale.y);
    } else if (scale.x < minLocalScale.x) {
        fitX(minLocalScale.x);
    } else if (scale.y < minLocalScale.y) {
        fitY(minLocalScale.y);
    } else {
        // With the panel at 10, the fingers at 30 and a ratio of 1.5, it moves to 10 - 20 * 0.5 =
        // 0. What was 20 from its middle is now 30 away, and so still lies at 30.
        _calculatingPos -= (center - _calculatingPos) * (ratio - 1);
    }
    Object().SetLocalScale(scale);
}

// How far it may go

float JUI_ZoomPan::ZoomNormalizedFromMinToMax() const {
    if (!allowZoom) return 0;
    const float Vector3::* axis = _isX_maxlimit ? &Vector3::x : &Vector3::y;
    const float least = minLocalScale.*axis, most = maxLocalScale.*axis, now = Object().LocalScale().*axis;
    // When both limits are equal and the scale sits on them, this returns before 0 / 0.
    if (now == least) return 0;
    return now == most ? 1 : std::clamp((now - least) / (most - least), 0.f, 1.f);
}

Limits JUI_ZoomPan::PresentLimits() const {
    const float zoom = ZoomNormalizedFromMinToMax();
    if (!panLimitRectFromParent) {
        return allowZoom && isLerpPanByMaxZoom ? Between(fixedPanLimit, fixedPanLimitByMaxZoom, zoom) : fixedPanLimit;
    }
    const Limits more =
        allowZoom && isLerpAddPanByMaxZoom ? Between(addPanLimit, addPanLimitByMaxZoom, zoom) : addPanLimit;
    const Vector2 half = Object().Parent()->Size() / 2;
    // Positive additions widen the range on each side. A parent 800 wide with 50 more on the left
    // lets the panel's middle go from -450 to 400.
    return {-half.x - more.left, half.x + more.right, half.y + more.top, -half.y - more.bottom};
}
