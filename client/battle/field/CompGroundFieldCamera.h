#pragma once

#include <array>

#include "client/DOduradira/Services/JCurve.h"
#include "client/game/motion/JPlayableMono.h"

class Camera;
class JTrans_PositionTwoPoints;

/// Films the ground of a stage, and lets it scroll past in layers. It lies in the ground's own template.
class CompGroundFieldCamera : public JPlayableMono, public IResumable {
public:
    Ref<Camera> mainCamera;
    Ref<Camera> skyCamera;  // fills what a high screen shows above the layers
    std::vector<Ref<Camera>> subCamera;
    std::vector<Ref<JTrans_PositionTwoPoints>> cameraMover;  // of each layer, the nearest first
    float cameraSpeed = 3;                                   // of the nearest layer
    float bgCameraRate = 0.5f;                               // each further one loses this share of it

    // Where the corners of the view lie on the ground at either end of its way: left lower, right lower, right upper,
    // left upper
    std::array<Vector3, 4> startCameraFrustumPointArray, endCameraFrustumPointArray;
    /// The middle of the right edge, along the way.
    Vector3 StartCameraZCenter() const { return RightEdgeOf(startCameraFrustumPointArray); }
    Vector3 EndCameraZCenter() const { return RightEdgeOf(endCameraFrustumPointArray); }

    /// The main camera, that of the sky, then those of the layers.
    std::vector<Ref<Camera>> AllCameras() const;

    void Play() override;
    void Stop() override;
    void Pause() override;
    void Resume() override;

    /// Of the nearest layer, now.
    float Speed() const;
    void SetSubCameraSpeed(float speed);
    void Set_Speed(float speed) { SetSubCameraSpeed(speed); }
    /// At once.
    void Revert_Speed();
    void Set_SpeedAnimation(float endSpeed, float duration, CurveType curve);

    void OnAwake() override { Set_PositionZero(); }
    void OnFrame() override;

private:
    static Vector3 RightEdgeOf(const std::array<Vector3, 4>& corners) {
        return {0, 0, (corners[1].z + corners[2].z) / 2};
    }
    void Set_PositionZero();

    Ref<GameObject> cameraShaker;

    bool _isSpeedAnimation = false;
    float _startedSpeed_ForAnimation = 0, _endSpeed_ForAnimatoin = 0, _speedAnimationDuration = 0;
    double _startedTime_ForAnimation = 0;
    CurveType _curveType_ForAnimatoin = CurveType::Linear;

    FIELDS(CompGroundFieldCamera, mainCamera, skyCamera, subCamera, cameraShaker, cameraMover, cameraSpeed,
           bgCameraRate, startCameraFrustumPointArray, endCameraFrustumPointArray);
};
