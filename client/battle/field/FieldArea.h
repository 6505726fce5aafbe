#pragma once

#include <array>
#include <span>

#include "client/DOduradira/Util/Scene/CameraUtil.h"

/// Where on the ground fighters may stand. The view is turned so that the world's z runs from its left to its right,
/// and x from its top to its bottom.
struct FieldArea {
    using Edge = CameraUtil::eDirection;

    std::array<float, 4> edges{};  // by eDirection

    float operator[](Edge edge) const { return edges[size_t(edge)]; }
    float& operator[](Edge edge) { return edges[size_t(edge)]; }

    Vector3 Center() const;
    /// 0: all of it; 1: its upper half; any other: its lower half.
    FieldArea OfGroup(int32_t group) const;
    /// At its own height.
    Vector3 Nearest(Vector3 place) const;
    Vector3 RandomPlace() const;
    /// A random one, too, that leaves room to those who stand there.
    Vector3 FreePlace(std::span<const Vector3> taken) const;
};
