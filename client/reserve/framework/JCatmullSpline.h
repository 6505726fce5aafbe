#pragma once

#include "engine/objects/Component.h"

/// Points on a smooth path through objects, computed anew when one of these has moved.
class JCatmullSpline : public Component {
public:
    std::vector<Ref<GameObject>> i_ControlPoint_TrList;
    int32_t i_BetweenSegment_Count = 5;  // points from each of them to the next
    bool i_IsLooping = false;
    bool i_LateUpdate = false;
    bool i_MoveTransform = true;
    /// One for each point, to be put there. A list of another length is only made to fit.
    std::vector<Ref<GameObject>> i_ToBeMovedTransforms_ToBetweenPoints;

    std::vector<Vector3> io_BetweenPoint_List;  // in the world

    void Refresh();

    void OnFrame() override {
        if (!i_LateUpdate) Refresh();
    }
    void OnLateFrame() override {
        if (i_LateUpdate) Refresh();
    }

private:
    Vector3 ControlPoint(ptrdiff_t index) const;
    void AddSegment(ptrdiff_t index);
    void MoveObjects();

    std::vector<Vector3> _controlPoints;  // as last seen

    FIELDS(JCatmullSpline, i_ControlPoint_TrList, i_BetweenSegment_Count, i_IsLooping, i_LateUpdate, i_MoveTransform,
           i_ToBeMovedTransforms_ToBetweenPoints);
};
