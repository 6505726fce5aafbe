#pragma once

#include "client/DOduradira/Services/JCurve.h"

enum class TweenStatus { Ready, Playing, Complete };
enum class CoordType { LocalPosition, WorldPosition, AnchoredPosition };  // the last is the offset of its layout

struct JTweenOptions {
    CoordType coordType = CoordType::LocalPosition;
    float delay = 0;
    Callback<> onComplete;      // before it is put at its end; an error in it is ignored
    bool unscaledTime = false;  // real time in place of the game's
    bool lateUpdate = false;    // after all clips and routines of the frame
};

struct JTweenInfo : JTweenOptions {
    int64_t id = 0;
    TweenStatus status = TweenStatus::Ready;
    Ref<GameObject> transform;
    double startTime = 0, endTime = 0;
    CurveType curveType = CurveType::Linear;
    Vector3 startPostion, endPostion;
};

/// Moves objects along a JCurve, hidden ones too, and never beyond the two ends of their way.
class JTween : public JCoreSingleton<JTween> {
public:
    /// It is dropped without its callback when the object is destroyed.
    std::shared_ptr<const JTweenInfo> Move(Ref<GameObject> transform, Vector3 startPosition, Vector3 endPosition,
                                           CurveType curveType, float duration, JTweenOptions options = {});
    /// Where they are, without their callbacks.
    void StopAll() { _tweens.clear(); }

    void OnFrame() override { AdvanceAll(false); }
    void OnLateFrame() override;

private:
    void AdvanceAll(bool lateOnes);

    std::vector<std::shared_ptr<JTweenInfo>> _tweens;
    int64_t _createdCount = 0;

    FIELDS(JTween);
};
