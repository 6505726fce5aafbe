#pragma once

#include "engine/objects/Component.h"

/// A key point of a JSplineBezier, with the control points of the segments that meet in it.
class JSplineBezierPoint : public Component {
public:
    enum class HandleType {
        Connected,  // the right handle mirrors the left one
        Broken,
    };

    Ref<GameObject> leftHandle;   // of the segment that ends here
    Ref<GameObject> rightHandle;  // counts only when Broken
    float twist = 0;              // degrees of roll

    // What the spline has measured of the segment that begins here
    float distanceToNextPoint = 0;
    std::vector<float> distanceToNextSegment_List;      // its chords
    std::vector<float> distanceNormalizedSegment_List;  // the share of it that lies behind each chord's end
    float normalizedTimeStartPoint = 0, normalizedTimeEndPoint = 0;

    HandleType PointHandleType() const { return pointHandleType; }
    /// Keeps the shape when it breaks.
    void SetPointHandleType(HandleType type);

    Vector3 LeftHandlePosition() const { return leftHandle->Position(); }
    Vector3 LeftHandleLocalPosition() const { return leftHandle->LocalPosition(); }
    void SetLeftHandlePosition(Vector3 position) { leftHandle->SetPosition(position); }
    void SetLeftHandleLocalPosition(Vector3 position) { leftHandle->SetLocalPosition(position); }
    Vector3 RightHandlePosition() const { return Object().ToWorld(RightHandleLocalPosition()); }
    Vector3 RightHandleLocalPosition() const;
    void SetRightHandlePosition(Vector3 position) { SetRightHandleLocalPosition(Object().ToLocal(position)); }
    void SetRightHandleLocalPosition(Vector3 position);

    void Create_Handle();

private:
    Ref<GameObject> NewHandle(std::string name, Vector3 localPosition) const;

    HandleType pointHandleType = HandleType::Connected;

    FIELDS(JSplineBezierPoint, pointHandleType, leftHandle, rightHandle, twist);
};
NAMES(JSplineBezierPoint::HandleType, Connected, Broken);

/// A path of cubic segments that begins at its object. Equal steps of its time t, from 0 to 1, are about equally long.
/// It needs two key points, and a Refresh after each change of them.
///
///     arc : JSplineBezier
///       PointsParent
///         Point : JSplineBezierPoint x3
///       Point.position = 0 0 0 | 2 0 5 | 0 0 10
///       Point.leftHandle.position = -1 0 -1 | 0 0 -2 | 1 0 -1
class JSplineBezier : public Component {
public:
    /// One segment, in the world.
    struct Cubic {
        Vector3 start, end;
        Vector3 startHandle, endHandle;
    };
    /// A place on a segment.
    struct CubicSegment {
        const JSplineBezierPoint &start, &end;
        float u;
    };
    struct Pose {
        Vector3 position;
        Quaternion rotation;
    };

    bool loop = false;  // the last key point repeats the first
    bool useTangentTwist = false;
    int32_t segment = 5;  // chords by which each segment is measured

    Ref<GameObject> directionParent;                     // looks from the first key point to the last
    Ref<GameObject> pointsParent, pointer;               // below that
    std::vector<Ref<JSplineBezierPoint>> keyPoint_List;  // without any: those below `pointsParent`

    float approximateLength = 0, startEndPointsDistance = 0;

    /// With two key points.
    static Ref<JSplineBezier> Create_JSplineBezeir();

    int32_t KeyPointsCount() const { return int32_t(keyPoint_List.size()); }
    Ref<JSplineBezierPoint> FirstKeyPoint() const { return keyPoint_List.at(0); }
    Ref<JSplineBezierPoint> LastKeyPoint() const { return keyPoint_List.at(keyPoint_List.size() - 1); }

    static Cubic Between(const JSplineBezierPoint& start, const JSplineBezierPoint& end);
    static Vector3 Get_PointOnCubicCurve(float u, const Cubic& cubic);
    /// Of length 1, or zero.
    static Vector3 Get_TangentOnCubicCurve(float u, const Cubic& cubic);
    static std::vector<float> Get_ApproximateLengthOfCubicCurve(const Cubic& cubic, int32_t chords);

    CubicSegment Get_CubicSegment(float t) const;
    Vector3 Get_Point(float t) const;
    Vector3 Get_Tangent(float t) const;
    Quaternion Get_TangentTwist(bool inverse, float t) const;
    Ref<GameObject> Set_Pointer(float t, bool inverse);
    /// Where t lies when the shape is stretched from `start` to `end`, and rolled about that line by
    /// `directionRotation` degrees. A loop only looks at `end`, and has the size `loopScale`.
    Pose Get_Pointer(float t, Vector3 start, Vector3 end, float directionRotation, float loopScale, bool inverseTwist);

    /// Aims and measures what a template has written, once. It need not be awake for that.
    void Prepare();
    void Refresh() { Refresh_LastToFirst(), Refresh_ApproximateLength(); }
    void Refresh_LastToFirst();
    void Refresh_ApproximateLength();
    void Refresh_DirectionParent();

    Ref<JSplineBezierPoint> Add_KeyPoint() { return Add_KeyPointAt(KeyPointsCount()); }
    /// Halves the segment that begins there, or for the last point the one that ends there. Beyond it, it appends.
    Ref<JSplineBezierPoint> Add_KeyPointAt(int32_t index);
    /// The only one stays.
    bool Remove_KeyPointAt(int32_t index);
    void Flatten_AllKeyPointToY(float y);
    void Mirror_AllKeyPoint();

    void OnAwake() override { Prepare(); }

private:
    Quaternion RotationAt(const CubicSegment& place, const Cubic& cubic, bool inverse) const;
    float ByArcLength(const JSplineBezierPoint& start, float u) const;
    int32_t PlaceNewPoint(JSplineBezierPoint& point, int32_t index) const;
    void ChangeAllPositions(auto change);
    void OrderChildren() const;

    bool _isPrepared = false;

    FIELDS(JSplineBezier, loop, useTangentTwist, segment, directionParent, pointsParent, pointer, keyPoint_List);
};
