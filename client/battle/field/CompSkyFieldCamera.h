#pragma once

#include "engine/Component.h"

class Camera;
class CameraShake;
class CanvasGroup;
class CompGroundFieldCamera;
class JTrans_PositionTwoPoints;

/// Films the fighters, and what floats over them.
class CompSkyFieldCamera : public Component {
public:
    Ref<Camera> mainCamera;
    std::vector<Ref<Camera>> subCamera;  // see as it does
    Ref<Camera> inGameGUICamera, inGameGUI2Camera;
    float skyFieldY = 0;                               // the height, seen from this rig, at which its view is measured
    Ref<CompGroundFieldCamera> compGroundFieldCamera;  // of the present ground

    /// The main camera, then its companions: what is off while a window covers the battle. The cameras of the labels
    /// stay on, since these are drawn over all else without one.
    std::vector<Ref<Camera>> AllCameras() const;

    /// Of all cameras. The angle is that from bottom to top; those without perspective see as much more or less.
    void SetView(Vector3 position, float fieldOfView);
    void RefreshViewPort();
    /// The others see as wide as the main camera.
    void Sync_AllCamerasFov();
    void Shake(float multiply);
    /// A flight to the field. Seconds.
    void Play_Mover(float duration);
    void Stop_Mover();

    // A cover over the field, in seconds of game time. To ask again for the way that it is going changes nothing.
    void Show_InGameOverCover(float duration);
    void Hide_InGameOverCover(float duration);
    double InGameOverCoverShowStartedTime() const { return _showStartedTime; }
    bool IsHide_InGameOverCover_Done() const { return _cover == Cover::Hidden; }

    void OnAwake() override;
    void OnLateFrame() override;

private:
    enum class Cover { Idle, Showing, Shown, Hiding, Hidden };

    Ref<JTrans_PositionTwoPoints> Mover() const;
    /// Those that see as the main camera does.
    std::vector<Ref<Camera>> Followers() const;
    void BeginFade(Cover way, float duration);

    Ref<CameraShake> cameraShaker;
    Ref<CanvasGroup> inGameOverCover;

    Cover _cover = Cover::Idle;
    double _showStartedTime = 0, _fadeStartedTime = 0;
    float _fadeDuration = 0, _fadeStartAlpha = 0;
    float _transDisappearEffect_OriginalDuration = 0;

    FIELDS(CompSkyFieldCamera, mainCamera, subCamera, inGameGUICamera, inGameGUI2Camera, skyFieldY, cameraShaker,
           inGameOverCover);
};
