#pragma once

#include "engine/math/Curve.h"
#include "engine/objects/Component.h"

class Camera;

/// Leads the camera of its object from the view of one camera to that of another, which may move meanwhile.
class TweenCamera : public Component {
public:
    static constexpr int32_t kKeepLayers = -1;

    Ref<Camera> i_SourceCamera, i_TargetCamera;
    bool i_IsLookTarget = false;  // it looks at this in the middle of the way, and before it has played
    Ref<GameObject> i_LookTarget;
    float i_Duration = 1;                            // seconds of game time
    Curve i_SpeedCurve = Curve::Linear(0, 0, 1, 1);  // it has arrived when this reaches 1
    // What is added on the way. A curve counts from two keys on.
    Curve i_WorldXCurve, i_WorldYCurve, i_WorldZCurve, i_FovOffset;
    float i_XcurveMultiply = 1, i_YcurveMultiply = 1, i_ZcurveMultiply = 1, i_FovOffsetMultiply = 0;
    bool i_IsAutoPlay = false;

    /// With a bit for each layer that its camera shall show.
    void Play(int32_t cullingMask = kKeepLayers);
    void Stop() { _isPlaying = false; }
    bool IsPlaying() const { return _isPlaying; }

    void OnEnable() override;
    void OnFrame() override;
    void OnLateFrame() override;

private:
    struct View {
        Vector3 position;
        Quaternion rotation;
        float fieldOfView = 0;

        static View Of(const Camera& camera);
    };

    void Show(const View& view);

    View _start;
    double _startedAt = 0;
    float _progress = 0;
    bool _isPlaying = false;

    FIELDS(TweenCamera, i_SourceCamera, i_TargetCamera, i_IsLookTarget, i_LookTarget, i_Duration, i_SpeedCurve,
           i_WorldXCurve, i_WorldYCurve, i_WorldZCurve, i_FovOffset, i_XcurveMultiply, i_YcurveMultiply,
           i_ZcurveMultiply, i_FovOffsetMultiply, i_IsAutoPlay);
    ACTIONS(TweenCamera, Play, Stop);
};

/// Whenever it is enabled, its object's camera gets about the width of view that it would have on a 16:9 screen.
class JCamera_Fov_ByAspectRatio : public Component {
public:
    float i_Fov_in_16_9 = 60;

    void OnEnable() override;

    FIELDS(JCamera_Fov_ByAspectRatio, i_Fov_in_16_9);
};

class TransformLookAtSmooth : public Component {
public:
    Ref<GameObject> target;
    float damping = 6;   // share of the turn that is left, a second
    bool smooth = true;  // else at once

    void OnLateFrame() override;

    FIELDS(TransformLookAtSmooth, target, damping, smooth);
};
