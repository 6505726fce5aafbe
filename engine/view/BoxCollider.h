#pragma once

#include "engine/math/Ray.h"
#include "engine/objects/Component.h"

class BoxCollider;

struct RayHit {
    Ref<BoxCollider> collider;
    Vector3 point;
    float distance = 0;
};

/// What rays hit while it runs. It moves, turns and grows with its object.
class BoxCollider : public Component {
public:
    Vector3 center;
    Vector3 sides = Vector3::kOne;  // their whole lengths

    /// The nearest box on this one layer, however far. A ray does not hit a box that it begins in.
    static std::optional<RayHit> Cast(const Ray& ray, int32_t layer);

    void OnEnable() override;
    void OnDisable() override;

private:
    std::optional<float> DistanceAlong(const Ray& ray) const;

    FIELDS(BoxCollider, center, sides);
};
