/*
 * Moves the battle's main camera and keeps the cameras that follow it, and those of the present
 * ground, in line with its angle and viewport. It also plays the flight to the field and fades a
 * cover over it. The fade is a small state machine: Show and Hide choose the way through
 * BeginFade, and OnLateFrame moves the alpha until the cover is Shown or Hidden.
 */
#include "client/battle/field/CompSkyFieldCamera.h"

#include "client/battle/control/CompBattleController.h"
#include "client/battle/field/CompGroundFieldCamera.h"
#include "client/game/kit/CameraLetterBox.h"
#include "client/game/kit/CameraShake.h"
#include "client/game/motion/JTransNormalTimeTwoPts.h"
#include "client/game/motion/JTrans_Rotation.h"
#include "engine/canvas/Canvas.h"
#include "engine/math/QuaternionMath.h"
#include "engine/math/Scalars.h"
#include "engine/view/Camera.h"

COMPONENT(CompSkyFieldCamera);

namespace {

// A mover with this duration goes by its speed, so Play_Mover must not replace it.
constexpr float kDrivenBySpeed = -1;  // a mover's duration
constexpr Color kBars = Color::Hex(0x1d1636);

void SetAngle(Camera& camera, float degrees) {
    const auto halfView = [](float angle) { return std::tan(ToRadians(angle) / 2); };
    // The size grows with the tangent of half the angle: from 60 to 90 degrees that is 1 / 0.577,
    // so a size of 5 becomes about 8.66. It has to come before the next line, which overwrites the
    // old angle.
    camera.orthographicSize *= halfView(degrees) / halfView(camera.fieldOfView);
    camera.fieldOfView = degrees;
}

}  // namespace

void CompSkyFieldCamera::OnAwake() {
    // Kept because Play_Mover writes over the mover's duration.
    _transDisappearEffect_OriginalDuration = Mover()->duration;
    Object().SetLocalPosition({0, 0, 15});
    Object().SetLocalRotation(Quaternion::Euler({0, -90, 0}));
}

Ref<JTrans_PositionTwoPoints> CompSkyFieldCamera::Mover() const {
    return Object().GetComponentInChildren<JTrans_PositionTwoPoints>();
}

std::vector<Ref<Camera>> CompSkyFieldCamera::AllCameras() const {
    std::vector<Ref<Camera>> all{mainCamera};
    all.insert(all.end(), subCamera.begin(), subCamera.end());
    return all;
}

std::vector<Ref<Camera>> CompSkyFieldCamera::Followers() const {
    std::vector<Ref<Camera>> followers = subCamera;
    followers.insert(followers.end(), {inGameGUICamera, inGameGUI2Camera});
    return followers;
}

void CompSkyFieldCamera::SetView(Vector3 position, float fieldOfView) {
    mainCamera->Object().SetPosition(position);
    SetAngle(*mainCamera, fieldOfView);
    for (const Ref<Camera>& camera : Followers()) {
        camera->Object().SetPosition(position);
        SetAngle(*camera, fieldOfView);
    }
}

void CompSkyFieldCamera::RefreshViewPort() {
    // Goes first, so that the sync copies the main camera's viewport as it stands afterwards.
    if (const auto letterBox = mainCamera->GetComponent<CameraLetterBox>()) letterBox->Set();
    Sync_AllCamerasFov();
}

void CompSkyFieldCamera::Sync_AllCamerasFov() {
    for (const Ref<Camera>& camera : Followers()) {
        SetAngle(*camera, mainCamera->fieldOfView);
        camera->viewport = mainCamera->viewport;
    }
    if (!compGroundFieldCamera) return;
    const auto battle = CompBattleController::Instance();
    const bool hasLetterBox = battle && battle->UseLetterBox();
    // The ground cameras take the angle directly and not through SetAngle, so their
    // orthographicSize stays as it is.
    if (compGroundFieldCamera->mainCamera) compGroundFieldCamera->mainCamera->fieldOfView = mainCamera->fieldOfView;
    for (const Ref<Camera>& camera : compGroundFieldCamera->subCamera) {
        if (!camera) continue;
        camera->fieldOfView = mainCamera->fieldOfView;
        if (hasLetterBox) camera->viewport = mainCamera->viewport;
    }
    // In the ground's own colours the bars would look as if it were torn off there.
    for (const Ref<Camera>& camera : {compGroundFieldCamera->mainCamera, compGroundFieldCamera->skyCamera}) {
        if (camera && hasLetterBox) camera->background = kBars;
    }
}

// The factor scales only the second value: a multiply of 2 makes it 0.6.
void CompSkyFieldCamera::Shake(float multiply) { cameraShaker->StartShake(0.2f, multiply * 0.3f, 0.05f, 0.1f); }

void CompSkyFieldCamera::Play_Mover(float duration) {
    // In this case the duration asked for is ignored.
    const bool keepsItsSpeed = _transDisappearEffect_OriginalDuration == kDrivenBySpeed;
    const auto mover = Mover();
    mover->duration = keepsItsSpeed ? kDrivenBySpeed : duration;
    mover->Play();
    Object().GetComponentInChildren<JTrans_Rotation>()->Play();
}

void CompSkyFieldCamera::Stop_Mover() {
    Mover()->StopAt_NormalizedTime(0);
    Object().GetComponentInChildren<JTrans_Rotation>()->StopAt_NormalizedTime(0);
}

void CompSkyFieldCamera::Show_InGameOverCover(float duration) {
    // Returning here also keeps the time of the first request for InGameOverCoverShowStartedTime.
    if (_cover == Cover::Showing || _cover == Cover::Shown) return;
    BeginFade(Cover::Showing, duration);
    _showStartedTime = Time::Game();
}

void CompSkyFieldCamera::Hide_InGameOverCover(float duration) {
    // Works from any state, also in the middle of a fade, and IsHide_InGameOverCover_Done is true
    // at once.
    if (duration == 0) {
        _cover = Cover::Hidden;
        inGameOverCover->alpha = 0;
    } else if (_cover != Cover::Hiding && _cover != Cover::Hidden) {
        BeginFade(Cover::Hiding, duration);
    }
}

void CompSkyFieldCamera::BeginFade(Cover way, float duration) {
    _cover = way;
    _fadeStartedTime = Time::Game();
    _fadeDuration = duration;
    // A fade starts from the present alpha, so turning round halfway does not jump: hidden at 0.4
    // over 2 seconds, it goes from 0.4 to 0 in the full 2 seconds.
    _fadeStartAlpha = inGameOverCover->alpha;
}

void CompSkyFieldCamera::OnLateFrame() {
    if (_cover != Cover::Showing && _cover != Cover::Hiding) return;
    // Must be read before _cover moves on: once it is Shown, this test would give 0 and the cover
    // would vanish.
    const float goal = _cover == Cover::Showing ? 1 : 0;
    const auto elapsed = float(Time::Game() - _fadeStartedTime);
    if (elapsed > _fadeDuration) _cover = _cover == Cover::Showing ? Cover::Shown : Cover::Hidden;
    const bool isDone = elapsed > _fadeDuration;
    inGameOverCover->alpha = isDone ? goal : Lerp(_fadeStartAlpha, goal, elapsed / _fadeDuration);
}
