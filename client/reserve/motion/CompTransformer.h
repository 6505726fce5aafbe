#pragma once

#include "engine/math/Curve.h"
#include "engine/objects/Component.h"

/// Moves and turns objects from one marker to another, along one common progress.
class CompTransformer : public Component {
public:
    enum class LoopMode { Clamp, Loop, Pinpong };
    struct PositionProgressOption {
        bool enabled = false;
        Curve curve = Curve::Linear(0, 0, 1, 1);
        FIELDS(PositionProgressOption, enabled, curve);
    };
    struct PositionOffsetOption {
        bool enabled = false;
        Vector3 multiply = Vector3::kOne;
        Curve curveX, curveY, curveZ;
        FIELDS(PositionOffsetOption, enabled, multiply, curveX, curveY, curveZ);
    };
    /// Whole turns, on top of those between the markers.
    struct RotationSpinOption {
        bool enabled = false;
        int32_t multiply = 1;
        Vector3 spin;
        FIELDS(RotationSpinOption, enabled, multiply, spin);
    };
    struct Item {
        Ref<GameObject> moverTransform, startTransform, endTransform;
        bool isfarthestRotateX = false, isfarthestRotateY = false, isfarthestRotateZ = false;  // the long way around
        PositionProgressOption positionProgressOption, rotationProgressOption;
        PositionOffsetOption positionOffsetOption;
        RotationSpinOption rotationSpinOption;
        FIELDS(Item, moverTransform, startTransform, endTransform, isfarthestRotateX, isfarthestRotateY,
               isfarthestRotateZ, positionProgressOption, rotationProgressOption, positionOffsetOption,
               rotationSpinOption);
    };

    bool playOnEnable = false, isUnscaledTime = false, isLoop = false;
    Curve progressCurveByTime = Curve::Linear(0, 0, 1, 1);  // time counts in durations
    float progress = 0, duration = 1;                       // seconds
    std::vector<Item> itemArray;
    Event<> onEnd;  // after each pass

    void Play();
    void Stop() { _playCoroutine.Stop(); }
    /// Puts all where the progress says.
    void Refresh() const;

    /// What the progress does after the first pass.
    LoopMode GetLoopMode() const;
    void SetLoopMode(LoopMode mode);

    /// Degrees from one turn to the other, about each axis the short way, or the long one where asked.
    static Vector3 GetEulerDistance(Quaternion start, Quaternion end, std::array<bool, 3> farthest);

    void OnEnable() override {
        if (playOnEnable) Play();
    }

private:
    Routine CR_Play();

    RoutineHandle _playCoroutine;

    FIELDS(CompTransformer, playOnEnable, isUnscaledTime, isLoop, progressCurveByTime, progress, duration, itemArray,
           onEnd);
    ACTIONS(CompTransformer, Play, Stop);
};
