#pragma once

#include "engine/objects/Component.h"

class Overlay;
struct Sight;

/// Keeps an object of a canvas, such as a life bar or a number, at another one, as the first camera with that one's
/// layer sees it. Without a target or such a camera it stays where it is.
class Follow : public Component {
public:
    Ref<GameObject> target;
    Vector3 away;   // from the target, in its world
    Vector2 shift;  // from there, in units of the canvas

    /// Where an object of a canvas must stand to cover a place of the target's world, or far out of sight while that
    /// lies behind the camera. None without a canvas or a camera.
    static std::optional<Vector2> PlaceOver(const GameObject& follower, const GameObject& target, Vector3 place);
    static std::optional<Vector2> PlaceOver(const Overlay& canvas, const GameObject& target, Vector3 place);
    /// PlaceOver for who knows how both are seen.
    static Vector2 PlaceOver(const Sight& canvas, const Sight& world, Vector3 place);

    void OnLateFrame() override;

    FIELDS(Follow, target, away, shift);
};
