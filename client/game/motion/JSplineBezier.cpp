/*
 * Turns a t from 0 to 1 along a whole path of cubic curves into a point, a tangent or a pose.
 * Measuring splits each segment into chords and stores their lengths in its first key point; a
 * lookup then finds the segment by its share of the total length, and the place on the curve by
 * its chords. This keeps the speed nearly even. The stored lengths follow the key points only when
 * they are measured again, so the edits here end with Refresh.
 */
#include "client/game/motion/JSplineBezier.h"

#include <algorithm>

#include "engine/math/QuaternionMath.h"
#include "engine/math/VectorMath.h"

COMPONENT(JSplineBezierPoint);
COMPONENT(JSplineBezier);

namespace {

constexpr Vector3 kFirstRightHandle{0.5f, 0, 0}, kSecondPoint{0, 0, 5};

// With no length at all the share is 1, so points on one spot cause no division by zero and the
// first segment takes every t below 1.
float ShareOf(float part, float whole) { return whole > 0 ? part / whole : 1; }

}  // namespace

void JSplineBezierPoint::SetPointHandleType(HandleType type) {
    if (std::exchange(pointHandleType, type) == type) return;
    Destroy(std::exchange(rightHandle, nullptr));
    // The new handle starts opposite the left one, where the mirrored handle was, so the curve
    // keeps its shape. Leaving Broken removes it, and the right side mirrors the left again.
    if (type == HandleType::Broken) rightHandle = NewHandle("rightHandle", -LeftHandleLocalPosition());
}

Vector3 JSplineBezierPoint::RightHandleLocalPosition() const {
    return pointHandleType == HandleType::Broken ? rightHandle->LocalPosition() : -LeftHandleLocalPosition();
}

void JSplineBezierPoint::SetRightHandleLocalPosition(Vector3 position) {
    if (pointHandleType == HandleType::Broken) return rightHandle->SetLocalPosition(position);
    // Without a right handle of its own, the point moves the left one to the opposite side, which
    // bends both neighbouring segments.
    SetLeftHandleLocalPosition(-position);
}

void JSplineBezierPoint::Create_Handle() {
    leftHandle = NewHandle("leftHandle", -kFirstRightHandle);
    if (pointHandleType == HandleType::Broken) rightHandle = NewHandle("rightHandle", kFirstRightHandle);
}

Ref<GameObject> JSplineBezierPoint::NewHandle(std::string name, Vector3 localPosition) const {
    const Ref<GameObject> handle = GameObject::Create(std::move(name), Object());
    handle->SetLocalPosition(localPosition);
    return handle;
}

// One segment

JSplineBezier::Cubic JSplineBezier::Between(const JSplineBezierPoint& start, const JSplineBezierPoint& end) {
    // Both end points come first, then the handles. The segment leaves by the start's right handle
    // and arrives by the end's left one.
    return {start.Object().Position(), end.Object().Position(), start.RightHandlePosition(), end.LeftHandlePosition()};
}

Vector3 JSplineBezier::Get_PointOnCubicCurve(float u, const Cubic& cubic) {
    // The four weights add up to 1; at u = 0.5 they are 1/8, 3/8, 3/8 and 1/8.
    const float rest = 1 - u;
    return cubic.start * (rest * rest * rest) + cubic.startHandle * (3 * rest * rest * u) +
           cubic.endHandle * (3 * rest * u * u) + cubic.end * (u * u * u);
}

Vector3 JSplineBezier::Get_TangentOnCubicCurve(float u, const Cubic& cubic) {
    const float rest = 1 - u;
    // The derivative of the curve without its factor 3, which normalizing would remove anyway. At
    // u = 0 it points from the start to its handle.
    return Normalized(cubic.start * -(rest * rest) + cubic.startHandle * (rest * (1 - 3 * u)) +
                      cubic.endHandle * (u * (2 - 3 * u)) + cubic.end * (u * u));
}

std::vector<float> JSplineBezier::Get_ApproximateLengthOfCubicCurve(const Cubic& cubic, int32_t chords) {
    std::vector<float> lengths;
    Vector3 before = cubic.start;
    // Begins at 1 because the start is already the first chord's beginning; the result has one
    // length for each chord.
    for (int32_t i = 1; i <= chords; ++i) {
        const Vector3 point = Get_PointOnCubicCurve(float(i) / float(chords), cubic);
        lengths.push_back(Distance(std::exchange(before, point), point));
    }
    return lengths;
}

// The whole path

JSplineBezier::CubicSegment JSplineBezier::Get_CubicSegment(float t) const {
    // Needs two key points, as at() throws with fewer. Segments of length 2 and 6 have shares 0.25
    // and 0.75, so t = 0.5 falls in the second, a third of the way along its length.
    float before = 0;
    for (size_t i = 0;; ++i) {
        const JSplineBezierPoint &start = *keyPoint_List.at(i), &end = *keyPoint_List.at(i + 1);
        const float share = ShareOf(start.distanceToNextPoint, approximateLength);
        // The last segment takes whatever is left, so a t of 1, or a sum that rounding leaves
        // slightly short, does not run off the list.
        if (t < before + share || i + 2 == keyPoint_List.size())
            return {start, end, ByArcLength(start, ShareOf(t - before, share))};
        before += share;
    }
}

float JSplineBezier::ByArcLength(const JSplineBezierPoint& start, float u) const {
    const std::vector<float>& ends = start.distanceNormalizedSegment_List;
    const auto chord = std::ranges::find_if(ends, [u](float end) { return u <= end; });
    // At or past the end, or with no chords measured, u is used as it is.
    if (u >= 1 || chord == ends.end()) return u;
    const float before = chord == ends.begin() ? 0 : chord[-1];
    // Chord ends of 0.2 and 1 put u = 0.6 halfway through the second chord, which gives (1 + 0.5)
    // / 2 = 0.75.
    return (float(chord - ends.begin()) + InverseLerp(before, *chord, u)) / float(ends.size());
}

Vector3 JSplineBezier::Get_Point(float t) const {
    const auto [start, end, u] = Get_CubicSegment(t);
    return Get_PointOnCubicCurve(u, Between(start, end));
}

Vector3 JSplineBezier::Get_Tangent(float t) const {
    const auto [start, end, u] = Get_CubicSegment(t);
    return Get_TangentOnCubicCurve(u, Between(start, end));
}

Quaternion JSplineBezier::Get_TangentTwist(bool inverse, float t) const {
    const CubicSegment place = Get_CubicSegment(t);
    return RotationAt(place, Between(place.start, place.end), inverse);
}

Quaternion JSplineBezier::RotationAt(const CubicSegment& place, const Cubic& cubic, bool inverse) const {
    const Vector3 tangent = Get_TangentOnCubicCurve(place.u, cubic);
    const float angle = Lerp(place.start.twist, place.end.twist, place.u);
    if (!useTangentTwist || angle == 0) return LookRotation(tangent);
    // The twist is multiplied from the left, so it turns the finished look rotation about the
    // tangent itself.
    return Quaternion::AngleAxis(inverse ? -angle : angle, tangent) * LookRotation(tangent);
}

Ref<GameObject> JSplineBezier::Set_Pointer(float t, bool inverse) {
    const CubicSegment place = Get_CubicSegment(t);
    const Cubic cubic = Between(place.start, place.end);
    pointer->SetPosition(Get_PointOnCubicCurve(place.u, cubic));
    pointer->SetRotation(RotationAt(place, cubic, inverse));
    return pointer;
}

// The pointer as it would be if the direction object stood at the start. That one stays where it is, so the places of
// the key points below it need not be computed anew.
JSplineBezier::Pose JSplineBezier::Get_Pointer(float t, Vector3 start, Vector3 end, float directionRotation,
                                               float loopScale, bool inverseTwist) {
    // This really moves the pointer; its local pose is read below and carried over to the line
    // from start to end.
    Set_Pointer(t, inverseTwist);
    // Two equal places give no direction to look in, so the end moves by a hair.
    if (IsNear(start, end)) end.z += 0.000001f;
    const float span = Distance(FirstKeyPoint()->Object().Position(), LastKeyPoint()->Object().Position());
    // An open path is stretched to fit: ends 5 apart and a target distance of 10 give 2. A loop's
    // ends coincide, so the caller's scale is used.
    const float scale = loop ? loopScale : ShareOf(Distance(start, end), span);
    Quaternion frame = LookRotation(loop ? end - start + Vector3{0, 0, 0.0001f} : end - start);
    // Multiplied from the right, so it rolls about the frame's own forward axis and leaves the aim
    // as it is.
    if (directionRotation != 0) frame = frame * Quaternion::AngleAxis(directionRotation, Vector3::kForward);
    return {start + frame * (pointer->LocalPosition() * directionParent->Scale() * scale),
            frame * pointer->LocalRotation()};
}

// Measuring

void JSplineBezier::Prepare() {
    // Without a parent for the points nothing is marked, and a later call can still prepare.
    // Otherwise the work is done once, even if no key points turn up.
    if (!pointsParent || std::exchange(_isPrepared, true)) return;
    if (keyPoint_List.empty())
        keyPoint_List = pointsParent->GetComponentsInChildren<JSplineBezierPoint>(Search::AlsoInactive);
    // Closing a path puts its last point on the first, which would leave two points with nowhere
    // to go.
    if (KeyPointsCount() <= 2) loop = false;
    if (keyPoint_List.empty()) return;
    // Sets the parents' places and scales first, since lengths are measured from world positions.
    Refresh_DirectionParent();
    Refresh();
}

void JSplineBezier::Refresh_LastToFirst() {
    if (KeyPointsCount() < 3) return;
    const JSplineBezierPoint& first = *FirstKeyPoint();
    JSplineBezierPoint& last = *LastKeyPoint();
    if (loop) {
        last.Object().SetPosition(first.Object().Position());
        // The position and the type come before the handles: these are placed in the world and
        // hang on the point, and only a Broken point has a right handle to set.
        last.SetPointHandleType(first.PointHandleType());
        last.twist = first.twist;
        last.SetLeftHandlePosition(first.LeftHandlePosition());
        last.SetRightHandlePosition(first.RightHandlePosition());
    } else if (IsNear(last.Object().Position(), first.Object().Position())) {
        // Keeps the ends of an open path apart, because Get_Pointer scales by the distance between
        // them.
        last.Object().SetPosition(last.Object().Position() + Vector3{0, 0, kNegligibleLength});
    }
}

void JSplineBezier::Refresh_ApproximateLength() {
    approximateLength = 0;
    if (keyPoint_List.empty()) return;
    startEndPointsDistance = Distance(FirstKeyPoint()->Object().Position(), LastKeyPoint()->Object().Position());
    for (int32_t i = 0; i < KeyPointsCount(); ++i) {
        JSplineBezierPoint& point = *keyPoint_List[i];
        std::vector<float>&chords = point.distanceToNextSegment_List, &ends = point.distanceNormalizedSegment_List;
        chords.clear(), ends.clear();
        if (i + 1 < KeyPointsCount())
            chords = Get_ApproximateLengthOfCubicCurve(Between(point, *keyPoint_List[i + 1]), segment);
        point.distanceToNextPoint = 0;
        // Chords of 1 and 3 become running sums 1 and 4, and the next line turns these into 0.25
        // and 1. The last key point has no chords and a length of 0.
        for (const float chord : chords) ends.push_back(point.distanceToNextPoint += chord);
        for (float& end : ends) end = ShareOf(end, point.distanceToNextPoint);
        approximateLength += point.distanceToNextPoint;
    }
    // A second pass, because the shares need the total. Each point's end is the next one's start.
    float before = 0;
    for (const Ref<JSplineBezierPoint>& point : keyPoint_List) {
        point->normalizedTimeStartPoint = ShareOf(before, approximateLength);
        point->normalizedTimeEndPoint = ShareOf(before += point->distanceToNextPoint, approximateLength);
    }
}

void JSplineBezier::Refresh_DirectionParent() {
    // Turns forward toward the last key point, and the points' parent back by as much, so the
    // points stay put. With the last point at (5, 0, 0), the pointer at the path's end has the
    // local position (0, 0, 5), straight ahead for Get_Pointer to aim.
    const Quaternion aim = loop ? Quaternion() : LookRotation(LastKeyPoint()->Object().LocalPosition());
    directionParent->SetLocalRotation(aim);
    pointsParent->SetLocalRotation(aim.Inverse());
    for (const Ref<GameObject>& object : {directionParent, pointsParent}) {
        object->SetLocalPosition({});
        object->SetLocalScale(Vector3::kOne);
    }
}

// Editing

Ref<JSplineBezier> JSplineBezier::Create_JSplineBezeir() {
    const Ref<JSplineBezier> spline = GameObject::Create("JSplineBezier")->AddComponent<JSplineBezier>();
    spline->directionParent = GameObject::Create("Direction", spline->Object());
    spline->pointsParent = GameObject::Create("PointsParent", spline->directionParent);
    // A sibling of the points' parent, so that its local pose is measured in the direction
    // object's frame.
    spline->pointer = GameObject::Create("Pointer", spline->directionParent);
    spline->Add_KeyPoint();
    spline->Add_KeyPoint();
    return spline;
}

Ref<JSplineBezierPoint> JSplineBezier::Add_KeyPointAt(int32_t index) {
    const auto point = GameObject::Create("Point", pointsParent)->AddComponent<JSplineBezierPoint>();
    point->Create_Handle();
    // The place is worked out while the list still lacks the new point. The handles must exist by
    // then, as placing moves one of them.
    keyPoint_List.insert(keyPoint_List.begin() + PlaceNewPoint(*point, std::max(index, 0)), point);
    Refresh();
    OrderChildren();
    return point;
}

/// Gives its index.
int32_t JSplineBezier::PlaceNewPoint(JSplineBezierPoint& point, int32_t index) const {
    const int32_t count = KeyPointsCount();
    if (count < 2) {
        point.Object().SetLocalPosition(count == 0 ? Vector3() : kSecondPoint);
        return count;
    }
    // The new point goes after the one at index. With three points, index 0 lands between the
    // first two, while 1 and 2 both land between the last two.
    const int32_t before = std::min(index, count - 2);
    const Cubic cubic = Between(*keyPoint_List[before], *keyPoint_List[before + 1]);
    if (index >= count) {
        // Appending repeats the last step: after (0, 0, 0) and (0, 0, 5) comes (0, 0, 10).
        point.Object().SetPosition(cubic.end + (cubic.end - cubic.start));
        return count;
    }
    point.Object().SetPosition(Get_PointOnCubicCurve(0.5f, cubic));
    index == count - 1 ? point.SetRightHandlePosition(cubic.endHandle) : point.SetLeftHandlePosition(cubic.startHandle);
    return before + 1;
}

bool JSplineBezier::Remove_KeyPointAt(int32_t index) {
    if (KeyPointsCount() <= 1 || index < 0 || index >= KeyPointsCount()) return false;
    // Gone at once, so it takes no sibling place when the others are numbered below.
    DestroyNow(keyPoint_List[index]->Object());
    keyPoint_List.erase(keyPoint_List.begin() + index);
    Refresh();
    OrderChildren();
    return true;
}

void JSplineBezier::ChangeAllPositions(auto change) {
    for (const Ref<JSplineBezierPoint>& point : keyPoint_List) {
        // Read before the left handle changes, because a mirrored right handle follows it. When
        // mirroring, a right x of 0.5 becomes -0.5; read later it would already be -0.5 and be
        // turned back.
        const Vector3 right = point->RightHandleLocalPosition();
        point->Object().SetLocalPosition(change(point->Object().LocalPosition()));
        point->SetLeftHandleLocalPosition(change(point->LeftHandleLocalPosition()));
        point->SetRightHandleLocalPosition(change(right));
    }
    Refresh();
}

void JSplineBezier::Flatten_AllKeyPointToY(float y) {
    ChangeAllPositions([y](Vector3 position) { return Vector3{position.x, y, position.z}; });
}

void JSplineBezier::Mirror_AllKeyPoint() {
    // A mirrored path turns the other way round. This precedes the change of positions, which ends
    // with Refresh.
    for (const Ref<JSplineBezierPoint>& point : keyPoint_List) point->twist = -point->twist;
    ChangeAllPositions([](Vector3 position) { return Vector3{-position.x, position.y, position.z}; });
}

void JSplineBezier::OrderChildren() const {
    // Prepare fills an empty list from the children, so their order has to match the path's.
    for (int32_t i = 0; i < KeyPointsCount(); ++i) keyPoint_List[i]->Object().SetSiblingIndex(i);
}
