/*
 * Computes a Catmull-Rom curve through the places of objects and can set other objects along it.
 * Refresh compares these places with those it last used, and only after a change rebuilds the
 * points segment by segment and then moves the objects.
 */
#include "client/reserve/framework/JCatmullSpline.h"

#include <algorithm>

#include "engine/math/VectorMath.h"

COMPONENT(JCatmullSpline);

void JCatmullSpline::Refresh() {
    const auto isAt = [](const Ref<GameObject>& object, Vector3 place) { return IsNear(object->Position(), place); };
    // The comparison covers the number of objects too, so one added or removed also leads to new
    // points. With fewer than two, the former points stay.
    if (i_ControlPoint_TrList.size() < 2 || std::ranges::equal(i_ControlPoint_TrList, _controlPoints, isAt)) return;
    _controlPoints.clear();
    for (const Ref<GameObject>& object : i_ControlPoint_TrList) _controlPoints.push_back(object->Position());
    io_BetweenPoint_List.clear();
    for (ptrdiff_t i = 0; i < std::ssize(_controlPoints); ++i) AddSegment(i);
    if (i_MoveTransform) MoveObjects();
}

Vector3 JCatmullSpline::ControlPoint(ptrdiff_t index) const {
    const ptrdiff_t count = std::ssize(_controlPoints);
    // For index -1 of 4 points, a loop takes (-1 + 4) % 4 = 3, the last one, and an open path
    // repeats point 0.
    return _controlPoints[i_IsLooping ? (index + count) % count : std::clamp<ptrdiff_t>(index, 0, count - 1)];
}

void JCatmullSpline::AddSegment(ptrdiff_t index) {
    const Vector3 p0 = ControlPoint(index - 1), p1 = ControlPoint(index), p2 = ControlPoint(index + 1),
                  p3 = ControlPoint(index + 2);
    // No segment starts at the last point of an open path, so it is added alone to close the
    // curve.
    if (!i_IsLooping && index + 1 == std::ssize(_controlPoints)) return io_BetweenPoint_List.push_back(p1);
    const float step = 1 / float(std::max(i_BetweenSegment_Count, 1));
    // With a count of 4, t is 0, 0.25, 0.5 and 0.75. The point at 1 is left out because the next
    // segment begins with it.
    for (float t = 0; t < 1; t += step) {
        io_BetweenPoint_List.push_back((p1 * 2 + (p2 - p0) * t + (p0 * 2 - p1 * 5 + p2 * 4 - p3) * t * t +
                                        (-p0 + p1 * 3 - p2 * 3 + p3) * t * t * t) *
                                       0.5f);
    }
}

void JCatmullSpline::MoveObjects() {
    std::vector<Ref<GameObject>>& objects = i_ToBeMovedTransforms_ToBetweenPoints;
    if (objects.size() != io_BetweenPoint_List.size()) return objects.resize(io_BetweenPoint_List.size());
    for (size_t i = 0; i < objects.size(); ++i) {
        if (objects[i]) objects[i]->SetPosition(io_BetweenPoint_List[i]);
    }
}
