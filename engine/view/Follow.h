#pragma once

#include "engine/objects/Component.h"

/// Keeps an object of a canvas, such as a life bar or a number, at another one, as the first camera with that one's
/// layer sees it. Without a target or such a camera it stays where it is.
class Follow : public Component {
public:
    Ref<GameObject> target;
    Vector3 away;   // from the target, in its world
    Vector2 shift;  // from there, in units of the canvas

    void OnLateFrame() override;

    FIELDS(Follow, target, away, shift);
};
