/*
 * Turns and moves cameras and other objects frame by frame. Play notes the source camera's view
 * once, while OnFrame reads the target camera anew each time, blends the two and adds the offset
 * curves. OnLateFrame then bends that rotation towards the look target, so it builds on what
 * OnFrame has set.
 */
#include "client/reserve/framework/TweenCamera.h"

#include "engine/input/Screen.h"
#include "engine/math/QuaternionMath.h"
#include "engine/math/VectorMath.h"
#include "engine/objects/Time.h"
#include "engine/view/Camera.h"

COMPONENT(TweenCamera);
COMPONENT(JCamera_Fov_ByAspectRatio);
COMPONENT(TransformLookAtSmooth);

namespace {

// Shares of the duration
constexpr float kLooksFrom = 0.2f, kLooksUntil = 0.7f, kLooksAwayFor = 0.3f;

}  // namespace

TweenCamera::View TweenCamera::View::Of(const Camera& camera) {
    return {camera.Object().Position(), camera.Object().Rotation(), camera.fieldOfView};
}

void TweenCamera::Show(const View& view) {
    Object().SetPosition(view.position);
    Object().SetRotation(view.rotation);
    GetComponent<Camera>()->fieldOfView = view.fieldOfView;
}

void TweenCamera::Play(int32_t cullingMask) {
    Show(_start = View::Of(*i_SourceCamera));
    _startedAt = Time::Game();
    _isPlaying = true;
    if (cullingMask != kKeepLayers) GetComponent<Camera>()->layers = uint32_t(cullingMask);
}

void TweenCamera::OnEnable() {
    if (i_IsAutoPlay && !_isPlaying) Play();
}

void TweenCamera::OnFrame() {
    if (!_isPlaying) return;
    // A duration of 0 or less counts as finished at once, which also avoids dividing by it.
    _progress = i_Duration > 0 ? float(Time::Game() - _startedAt) / i_Duration : 1;
    const float s = i_SpeedCurve.Evaluate(_progress);
    const View goal = View::Of(*i_TargetCamera);
    // The last view is the goal itself, without the added offsets, whatever their curves hold at
    // 1.
    if (s >= 1) return Show(goal), Stop();

    // The curves are read at the share of the way, not of the time, so they speed up and slow down
    // with the movement.
    const auto added = [s](const Curve& curve, float by) { return curve.keys.size() > 1 ? curve.Evaluate(s) * by : 0; };
    const Vector3 aside{added(i_WorldXCurve, i_XcurveMultiply), added(i_WorldYCurve, i_YcurveMultiply),
                        added(i_WorldZCurve, i_ZcurveMultiply)};
    Show({Lerp(_start.position, goal.position, s) + aside, Slerp(_start.rotation, goal.rotation, s),
          Lerp(_start.fieldOfView, goal.fieldOfView, s) + added(i_FovOffset, i_FovOffsetMultiply)});
}

void TweenCamera::OnLateFrame() {
    if (!i_IsLookTarget || !i_LookTarget) return;
    const Quaternion own = Object().Rotation(), look = LookRotation(i_LookTarget->Position() - Object().Position());
    const bool turnsTowards = _progress > 0 && _progress < kLooksFrom;
    // At a progress of 0.1 the camera is half turned towards the target, and at 0.85 half turned
    // back to its own rotation.
    Object().SetRotation(turnsTowards ? Slerp(own, look, _progress / kLooksFrom)
                                      : Slerp(look, own, (_progress - kLooksUntil) / kLooksAwayFor));
}

void JCamera_Fov_ByAspectRatio::OnEnable() {
    // A 4:3 screen turns 60 into 80, because 16/9 divided by 4/3 is 4/3.
    GetComponent<Camera>()->fieldOfView = 16.f / 9 / (Screen::Size().x / Screen::Size().y) * i_Fov_in_16_9;
}

void TransformLookAtSmooth::OnLateFrame() {
    // Two objects in the same place give no direction to look in.
    if (!target || IsNear(target->Position(), Object().Position())) return;
    const Quaternion look = LookRotation(target->Position() - Object().Position());
    // At 60 frames a second the default damping closes a tenth of the remaining turn in each
    // frame.
    Object().SetRotation(smooth ? Slerp(Object().Rotation(), look, Time::Delta() * damping) : look);
}
