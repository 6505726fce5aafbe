#include "engine/view/BoxCollider.h"

#include <algorithm>
#include <limits>

COMPONENT(BoxCollider);

namespace {

[[clang::no_destroy]] constinit std::vector<BoxCollider*> running;

}  // namespace

void BoxCollider::OnEnable() { running.push_back(this); }

void BoxCollider::OnDisable() { std::erase(running, this); }

std::optional<RayHit> BoxCollider::Cast(const Ray& ray, int32_t layer) {
    std::optional<RayHit> nearest;
    for (BoxCollider* box : running) {
        const std::optional<float> distance = box->Object().layer == layer ? box->DistanceAlong(ray) : std::nullopt;
        if (distance && (!nearest || *distance < nearest->distance)) nearest = {box, ray.PointAt(*distance), *distance};
    }
    return nearest;
}

// The stretch of the ray that lies between all three pairs of faces.
std::optional<float> BoxCollider::DistanceAlong(const Ray& ray) const {
    const Quaternion toBox = Object().Rotation().Inverse();
    const Vector3 start = toBox * (ray.origin - Object().ToWorld(center)), direction = toBox * ray.direction;
    const Vector3 half = sides * Object().Scale() / 2;
    float enters = -std::numeric_limits<float>::infinity(), leaves = -enters;
    for (float Vector3::* axis : {&Vector3::x, &Vector3::y, &Vector3::z}) {
        if (direction.*axis == 0) {
            if (std::abs(start.*axis) > std::abs(half.*axis)) return std::nullopt;
            continue;
        }
        const float middle = -(start.*axis) / direction.*axis, through = std::abs(half.*axis / direction.*axis);
        enters = std::max(enters, middle - through);
        leaves = std::min(leaves, middle + through);
    }
    return enters >= 0 && enters <= leaves ? std::optional(enters) : std::nullopt;
}
