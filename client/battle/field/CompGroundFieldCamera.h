#pragma once

#include "client/DOduradira/Services/JCurve.h"
#include "client/ui/framework/playables/JPlayableMono.h"

class Camera;
class JTrans_PositionTwoPoints;

/// Films the ground of a stage, and lets it scroll past in layers. It lies in the ground's own template.
class CompGroundFieldCamera : public JPlayableMono, public IResumable {
public:
    Ref<Camera> mainCamera;
    std::vector<Ref<Camera>> subCamera;
    std::vector<Ref<JTrans_PositionTwoPoints>> cameraMover;  // of each layer, the nearest first
    float cameraSpeed = 3;                                   // of the nearest layer
    float bgCameraRate = 0.5f;                               // each further one loses this share of it

    /// The main camera, then those of the layers.
    std::vector<Ref<Camera>> AllCameras() const;

    void Play() override;
    void Stop() override;
    void Pause() override;
    void Resume() override;

    void SetSubCameraSpeed(float speed);
    void Set_Speed(float speed) { SetSubCameraSpeed(speed); }
    /// At once.
    void Revert_Speed();
    void Set_SpeedAnimation(float endSpeed, float duration, CurveType curve);

    void OnAwake() override { Set_PositionZero(); }
    void OnFrame() override;

private:
    void Set_PositionZero();

    Ref<GameObject> cameraShaker;

    bool _isSpeedAnimation = false;
    float _startedSpeed_ForAnimation = 0, _endSpeed_ForAnimatoin = 0, _speedAnimationDuration = 0;
    double _startedTime_ForAnimation = 0;
    CurveType _curveType_ForAnimatoin = CurveType::Linear;

    FIELDS(CompGroundFieldCamera, mainCamera, subCamera, cameraShaker, cameraMover, cameraSpeed, bgCameraRate);
};
