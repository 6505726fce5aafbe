/*
 * Runs the layers of the ground past the cameras by giving each mover its own speed. Play resets
 * the rig, starts the movers from the beginning and sets their speeds from cameraSpeed. A speed
 * animation, advanced in OnFrame, changes only the movers' speeds and leaves cameraSpeed alone, so
 * Revert_Speed can return to it.
 */
#include "client/battle/field/CompGroundFieldCamera.h"

#include <algorithm>

#include "client/game/motion/JTransNormalTimeTwoPts.h"
#include "engine/math/QuaternionMath.h"
#include "engine/view/Camera.h"

COMPONENT(CompGroundFieldCamera);

void CompGroundFieldCamera::Set_PositionZero() {
    Object().SetLocalPosition({});
    if (cameraShaker) cameraShaker->SetLocalPosition({});
    for (const Ref<Camera>& camera : AllCameras()) camera->Object().SetLocalRotation({});
    // They look straight down, and see the world's z run from left to right.
    for (const Ref<JTrans_PositionTwoPoints>& mover : cameraMover) {
        mover->Object().SetLocalRotation(Quaternion::Euler({90, -90, 0}));
    }
}

// Unset cameras are left out, so callers can use each entry without a check.
std::vector<Ref<Camera>> CompGroundFieldCamera::AllCameras() const {
    std::vector<Ref<Camera>> all;
    for (const Ref<Camera>& camera : {mainCamera, skyCamera}) {
        if (camera) all.push_back(camera);
    }
    for (const Ref<Camera>& camera : subCamera) {
        if (camera) all.push_back(camera);
    }
    return all;
}

void CompGroundFieldCamera::Play() {
    Set_PositionZero();
    JPlayableMono::Play();
    for (const Ref<JTrans_PositionTwoPoints>& mover : cameraMover) mover->PlayAt_NormalizedTime(0);
    SetSubCameraSpeed(cameraSpeed);
}

void CompGroundFieldCamera::Stop() {
    JPlayableMono::Stop();
    for (const Ref<JTrans_PositionTwoPoints>& mover : cameraMover) mover->Stop();
}

void CompGroundFieldCamera::Pause() {
    if (!_isPlaying) return;
    _isPlaying = false;
    for (const Ref<JTrans_PositionTwoPoints>& mover : cameraMover) mover->Pause();
}

void CompGroundFieldCamera::Resume() {
    if (_isPlaying) return;
    _isPlaying = true;
    for (const Ref<JTrans_PositionTwoPoints>& mover : cameraMover) mover->Resume();
}

float CompGroundFieldCamera::Speed() const {
    // While paused the answer is 0, though the movers keep the speed they had.
    return _isPlaying && !cameraMover.empty() ? cameraMover.front()->speed : 0;
}

void CompGroundFieldCamera::SetSubCameraSpeed(float speed) {
    // With a speed of 3 and a rate of 0.5 the step is 1.5, so three layers run at 3, 1.5 and 0.
    const float step = bgCameraRate * std::abs(speed);
    float layer = 0;
    for (const Ref<JTrans_PositionTwoPoints>& mover : cameraMover) mover->speed = speed - step * layer++;
}

void CompGroundFieldCamera::Revert_Speed() {
    _isSpeedAnimation = false;
    SetSubCameraSpeed(cameraSpeed);
}

void CompGroundFieldCamera::Set_SpeedAnimation(float endSpeed, float duration, CurveType curve) {
    // Starts from the present speed, so one animation can replace another without a jump. It is
    // read from the mover because Speed() gives 0 during a pause.
    _startedSpeed_ForAnimation = cameraMover.empty() ? cameraSpeed : cameraMover.front()->speed;
    _startedTime_ForAnimation = Time::Game();
    _endSpeed_ForAnimatoin = endSpeed;
    _speedAnimationDuration = duration;
    _curveType_ForAnimatoin = curve;
    _isSpeedAnimation = true;
}

void CompGroundFieldCamera::OnFrame() {
    if (!_isSpeedAnimation) return;
    const double end = _startedTime_ForAnimation + _speedAnimationDuration;
    _isSpeedAnimation = Time::Game() <= end;
    // Once the time is over the share is 1, so the last step sets exactly the end speed.
    const float share = _isSpeedAnimation ? JCurve::Instance()->Get_EvaluatedValue(
                                                _curveType_ForAnimatoin, _startedTime_ForAnimation, end, Time::Game())
                                          : 1;
    // The clamp cuts off curves that overshoot, which keeps the speed between start and end.
    SetSubCameraSpeed(std::lerp(_startedSpeed_ForAnimation, _endSpeed_ForAnimatoin, std::clamp(share, 0.f, 1.f)));
}
