#pragma once

#include "client/battle/field/CompBattleGameCamera.h"
#include "client/battle/field/FieldArea.h"

class CompGroundFieldCamera;
class CompSkyFieldCamera;

/// Films the fighters with one rig and the scrolling ground behind them with another, which comes with each ground.
class CompBattleGameCamera_SkyAndGround : public CompBattleGameCamera,
                                          public IBattleControllerEvent_OnAwake,
                                          public IBattleControllerEvent_OnSceneChanged,
                                          public IBattleControllerEvent_OnStagePlayBeforeFadeIn,
                                          public IBattleControllerEvent_OnStageStop,
                                          public IBattleControllerEvent_OnCombinedDragon,
                                          public IBattleControllerEvent_UseDragonSkill,
                                          public IBattleControllerEvent_CameraShake,
                                          public IBattleControllerEvent_OnWindowShowStateChanged,
                                          public IBattleControllerEvent_OnChangeFolderbleState {
public:
    // The field as the last battle has seen it

    /// Where the corners of the view lie on the ground: left lower, right lower, right upper, left upper.
    static const std::array<Vector3, 4>& CameraCornerCoords();
    static float Left() { return CameraCornerCoords()[0].z; }
    static float Right() { return CameraCornerCoords()[2].z; }
    static float Bottom() { return CameraCornerCoords()[0].x; }
    static float Top() { return CameraCornerCoords()[2].x; }
    static Vector3 Center() { return {(Top() + Bottom()) / 2, 0, (Left() + Right()) / 2}; }
    /// Where the player's dragons may stand.
    static const FieldArea& AllayDragonLimmitPosition();
    static Vector3 AllyCenterPos() { return AllayDragonLimmitPosition().Center(); }

    /// Both rigs are there.
    bool IsSettingComplete() const override;
    void RefreshViewPort();
    void CalcPos();
    void Set_AllCameras(bool isOn);
    void Show_InGameOverCover(float duration) override;
    void Hide_InGameOverCover(float duration, Callback<> onComplete = {}) override;
    void Set_CompDraggablePositionInScreen(CompActor& actor, Vector3 newPosition, bool immediately) override;

    /// Goes over to the point, and its view from narrow at 0 to wide at 1. It stays there.
    void SetZoom(Vector3 targetPos, float ratio, float duration);
    /// Half the height that the ground's cameras see.
    void SetBgCameraScale(float value, float time);

    /// The ground begins to scroll.
    void MoveBegin();
    void MoveStop() override;
    float GroundSpeed() const override;

    Ref<CompGroundFieldCamera> GroundFieldCamera() const { return compGroundFieldCamera; }
    Ref<CompSkyFieldCamera> SkyFieldCamera() const { return compSkyFieldCamera; }

    void OnBattleAwake() override;
    void OnSceneChanged() override;
    void OnStagePlayBeforeFadeIn(bool changeGround) override;
    void OnStageStop() override { MoveStop(); }
    void OnCombinedDragon(ActorUid actor) override;
    void UseDragonSkill(ActorUid actor) override;
    void CameraShake(float power) override;
    void OnWindowShowStateChanged(bool isWindowShow) override { Set_AllCameras(!isWindowShow); }
    void OnChangeFolderbleState(int32_t) override { RefreshViewPort(); }
    void OnDestroy() override;

private:
    Routine CR_Zoom(Vector3 targetPos, float ratio, float duration);
    void Shake(float factor);

    Ref<CompGroundFieldCamera> compGroundFieldCamera;
    Ref<CompSkyFieldCamera> compSkyFieldCamera;
    bool isSceneChanged = false;
    RoutineHandle zoomCoroutine;

    FIELDS(CompBattleGameCamera_SkyAndGround);
};
