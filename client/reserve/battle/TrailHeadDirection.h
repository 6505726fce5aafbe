#pragma once

#include "engine/Component.h"

/// Turns its object the way that it moves, in the plane of x and y: the head of a trail.
class TrailHeadDirection : public Component {
public:
    void OnStart() override { _prevPos = Object().Position(); }
    void OnLateFrame() override;

private:
    Vector3 _prevPos;

    FIELDS(TrailHeadDirection);
};
