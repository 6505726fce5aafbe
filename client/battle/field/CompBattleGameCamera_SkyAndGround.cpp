/*
 * Loads the sky rig when a battle awakes, hands its cameras to the services for view, interface
 * and touch, and adopts the ground rig that a scene brings. From the main camera's view it works
 * out the corners of the field and the area of the player's dragons. Both lie in one record per
 * world, so the static getters need no component. OnBattleAwake has to run before the scene and
 * stage events, which use the sky rig unchecked. Zooming moves the sky rig and resizes the
 * ground's cameras with it, and GroundSpeed converts the scrolling into metres of the field.
 */
#include "client/battle/field/CompBattleGameCamera_SkyAndGround.h"

#include "client/DOduradira/Services/JCamera.h"
#include "client/DOduradira/Services/JInGameGUICanvas.h"
#include "client/DOduradira/Services/JResources.h"
#include "client/DOduradira/Services/JTouchInput.h"
#include "client/DOduradira/Services/ResourceManager.h"
#include "client/battle/actors/CompActor.h"
#include "client/battle/field/CompDraggable.h"
#include "client/battle/field/CompGroundFieldCamera.h"
#include "client/battle/field/CompSkyFieldCamera.h"
#include "client/game/settings/UserSettings.h"
#include "engine/Motion.h"
#include "engine/math/QuaternionMath.h"
#include "engine/math/Scalars.h"
#include "engine/objects/PerWorld.h"
#include "engine/view/Camera.h"

COMPONENT(CompBattleGameCamera_SkyAndGround);

namespace {

using Edge = FieldArea::Edge;

// Also describes a change from one value to another, so min may be the greater of the two. For 30
// to 100, a share of 0.5 gives 65.
struct Range {
    float min, max;

    float At(float share) const { return Lerp(min, max, share); }
};
constexpr Range kZoomFov{30, 100}, kOrthographicSize{10, 30};

struct SeenField {
    std::array<Vector3, 4> corners;
    FieldArea allies;
};
PerWorld<SeenField> seenField;

// The first layer speaks for all, as SetSizeOf gives them the same size. Without layers it is 10,
// so GroundSpeed still has something to divide by.
float SizeOf(const CompGroundFieldCamera* ground) {
    const bool hasLayers = ground && !ground->subCamera.empty();
    return hasLayers ? ground->subCamera.front()->orthographicSize : kOrthographicSize.min;
}

void SetSizeOf(const CompGroundFieldCamera* ground, float size) {
    if (!ground) return;
    for (const Ref<Camera>& camera : ground->subCamera) camera->orthographicSize = size;
}

/// Where a camera must go, at its height, to have a place on the ground in the middle of its view.
Vector3 StandFor(const Camera& camera, Vector3 place) {
    // Goes back from the place against the line of sight until the camera's height is reached.
    // From height 20, with the ground at 0 and ahead.y at -0.8, the factor is -25, and -0.8 * -25
    // gives 20 again. A camera that doesn't look down would never meet the ground, so it goes
    // straight above the place.
    const Vector3 ahead = camera.Object().Forward(), now = camera.Object().Position();
    return ahead.y < 0 ? place + ahead * ((now.y - place.y) / ahead.y) : Vector3{place.x, now.y, place.z};
}

}  // namespace

const std::array<Vector3, 4>& CompBattleGameCamera_SkyAndGround::CameraCornerCoords() { return seenField->corners; }
const FieldArea& CompBattleGameCamera_SkyAndGround::AllayDragonLimmitPosition() { return seenField->allies; }

bool CompBattleGameCamera_SkyAndGround::IsSettingComplete() const {
    return compSkyFieldCamera && compGroundFieldCamera;
}

void CompBattleGameCamera_SkyAndGround::OnBattleAwake() {
    const Ref<GameObject> rig =
        JResources::Instance()->Load(ResourceManager::GetPrefabPath_CompSkyFieldCamera(), Object());
    compSkyFieldCamera = rig->GetComponent<CompSkyFieldCamera>();

    // The services get the cameras of this rig, so it must be loaded before.
    JCamera::Instance()->SetCachedMainCamera(compSkyFieldCamera->mainCamera);
    JInGameGUICanvas::Instance()->SetCachedInGameGUICamera(compSkyFieldCamera->inGameGUICamera);
    JInGameGUICanvas::Instance()->SetCachedInGameGUI2Camera(compSkyFieldCamera->inGameGUI2Camera);
    JTouchInput::Instance()->raycastCamera = compSkyFieldCamera->mainCamera;

    IsOnAllCameras = true;
    RefreshViewPort();
}

void CompBattleGameCamera_SkyAndGround::OnDestroy() {
    if (compSkyFieldCamera) Destroy(compSkyFieldCamera->Object());
}

void CompBattleGameCamera_SkyAndGround::OnSceneChanged() {
    isSceneChanged = true;
    // The ground before it may still lie here until the end of the frame.
    const auto grounds = Object().GetComponentsInChildren<CompGroundFieldCamera>();
    // Null when the scene has no ground. The methods that scroll or scale check for that.
    compGroundFieldCamera = grounds.empty() ? nullptr : grounds.back();
    compSkyFieldCamera->compGroundFieldCamera = compGroundFieldCamera;
    compSkyFieldCamera->Sync_AllCamerasFov();
    // The new ground's cameras missed the call that switched the others off, for example when a
    // window opened before it came.
    if (!IsOnAllCameras) Set_AllCameras(false);
}

void CompBattleGameCamera_SkyAndGround::OnStagePlayBeforeFadeIn(bool) {
    compSkyFieldCamera->Stop_Mover();
    // A new ground is started once. On the same ground the next stage only takes up the speed
    // again, which OnStageStop has brought to 0.
    if (compGroundFieldCamera) isSceneChanged ? compGroundFieldCamera->Play() : compGroundFieldCamera->Revert_Speed();
    isSceneChanged = false;
}

void CompBattleGameCamera_SkyAndGround::RefreshViewPort() {
    // The viewport goes first, because CalcPos measures the field through the main camera.
    compSkyFieldCamera->RefreshViewPort();
    CalcPos();
}

void CompBattleGameCamera_SkyAndGround::CalcPos() {
    // The plane of the field hangs on the rig, skyFieldY above or below its position.
    const Plane field{.point = compSkyFieldCamera->Object().Position() + Vector3::kUp * compSkyFieldCamera->skyFieldY};
    seenField->corners = CameraUtil::Get_CameraFrustum_ByPlane(compSkyFieldCamera->mainCamera, field);

    const auto battle = CompBattleController::Instance();
    const bool isClanBoss = battle && battle->modeId == ModeId::ClanBoss;
    const Vector3 middle = Center();
    FieldArea& allies = seenField->allies;
    // The corners must be stored by now, since Left() and Center() read them. Across the view runs
    // z, and x grows towards the bottom. With z from -20 to 20 and the middle of x at 0, the
    // dragons get z from -15 to -7 and x from -10 to 7, or to 10 against a clan boss.
    allies[Edge::Left] = Left() + 5;
    allies[Edge::Right] = middle.z - 7;
    allies[Edge::Top] = middle.x - 10;
    allies[Edge::Botton] = middle.x + (isClanBoss ? 10 : 7);
}

void CompBattleGameCamera_SkyAndGround::Set_AllCameras(bool isOn) {
    if (!compSkyFieldCamera) return;
    // Remembered for a ground that comes later; see OnSceneChanged.
    IsOnAllCameras = isOn;
    for (const Ref<Camera>& camera : compSkyFieldCamera->AllCameras()) camera->SetEnabled(isOn);
    if (!compGroundFieldCamera) return;
    for (const Ref<Camera>& camera : compGroundFieldCamera->AllCameras()) camera->SetEnabled(isOn);
}

void CompBattleGameCamera_SkyAndGround::Show_InGameOverCover(float duration) {
    compSkyFieldCamera->Show_InGameOverCover(duration);
}

void CompBattleGameCamera_SkyAndGround::Hide_InGameOverCover(float duration, Callback<> onComplete) {
    compSkyFieldCamera->Hide_InGameOverCover(duration);
    // The sky rig hides the cover, and the base class runs the callback after the same duration.
    CompBattleGameCamera::Hide_InGameOverCover(duration, std::move(onComplete));
}

void CompBattleGameCamera_SkyAndGround::Set_CompDraggablePositionInScreen(CompActor& actor, Vector3 newPosition,
                                                                          bool immediately) {
    const auto draggable = actor.GetComponent<CompDraggable>();
    if (!draggable) return;
    // The area depends on the group, so the member must be set before the actor is placed. An
    // actor without a CompDraggable stays where it is.
    const FieldArea area = AllayDragonLimmitPosition().OfGroup(actor.GetPartyMember()->groupId);
    draggable->Set_MoveTarget(area.Nearest(newPosition), immediately);
}

// Shaking

void CompBattleGameCamera_SkyAndGround::Shake(float factor) {
    if (compSkyFieldCamera) compSkyFieldCamera->Shake(factor);
}
void CompBattleGameCamera_SkyAndGround::CameraShake(float power) { Shake(power); }
void CompBattleGameCamera_SkyAndGround::OnCombinedDragon(ActorUid) {
    // A combination shakes a fifth as much as a skill: with a setting of 1 it is 0.1 against 0.5.
    Shake(UserSettings::cameraShakeAmount.Value() * 0.1f);
}
void CompBattleGameCamera_SkyAndGround::UseDragonSkill(ActorUid) {
    Shake(UserSettings::cameraShakeAmount.Value() * 0.5f);
}

// Zoom and ground

void CompBattleGameCamera_SkyAndGround::SetZoom(Vector3 targetPos, float ratio, float duration) {
    // Two zooms at once would pull the view to and fro. The new one starts from wherever the old
    // one has left it.
    zoomCoroutine.Stop();
    zoomCoroutine = StartRoutine(CR_Zoom(targetPos, ratio, duration));
}

Routine CompBattleGameCamera_SkyAndGround::CR_Zoom(Vector3 targetPos, float ratio, float duration) {
    const Camera& camera = *compSkyFieldCamera->mainCamera;
    const Vector3 start = camera.Object().Position(), end = StandFor(camera, targetPos);
    // A ratio of 0.5 aims at an angle of 65 and a ground size of 20. The starting values are read
    // once, so that the steps don't build on each other.
    const Range angle{camera.fieldOfView, kZoomFov.At(ratio)};
    const Range size{SizeOf(compGroundFieldCamera.Get()), kOrthographicSize.At(ratio)};
    for (float elapsed = 0; elapsed < duration; co_await NextFrame()) {
        elapsed += Time::Delta();
        // Time is added before the step and the share is held at 1, so the last step lands exactly
        // on the target.
        const float share = Clamp01(elapsed / duration);
        compSkyFieldCamera->SetView(start + (end - start) * share, angle.At(share));
        SetSizeOf(compGroundFieldCamera.Get(), size.At(share));
    }
}

void CompBattleGameCamera_SkyAndGround::SetBgCameraScale(float value, float time) {
    if (!compGroundFieldCamera) return;
    const Range size{SizeOf(compGroundFieldCamera.Get()), value};
    // The tween keeps the ground it began with. One that arrives in the meantime is not resized by
    // it.
    Tween({compGroundFieldCamera,
           [ground = compGroundFieldCamera, size](float share) { SetSizeOf(ground.Get(), size.At(share)); }},
          time);
}

void CompBattleGameCamera_SkyAndGround::MoveBegin() {
    if (!compGroundFieldCamera) return;
    compGroundFieldCamera->Set_SpeedAnimation(compGroundFieldCamera->cameraSpeed, 3, CurveType::EaseInBack);
}

void CompBattleGameCamera_SkyAndGround::MoveStop() {
    if (compGroundFieldCamera) compGroundFieldCamera->Set_SpeedAnimation(0, 2, CurveType::EaseInBack);
}

float CompBattleGameCamera_SkyAndGround::GroundSpeed() const {
    if (!compGroundFieldCamera || !compSkyFieldCamera) return 0;
    // The two rigs show different heights, so a metre of the ground isn't a metre of the field. A
    // speed of 2 with a main camera of size 15 and ground cameras of size 10 makes 3.
    return compGroundFieldCamera->Speed() * compSkyFieldCamera->mainCamera->orthographicSize /
           SizeOf(compGroundFieldCamera.Get());
}
