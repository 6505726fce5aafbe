#pragma once

#include "client/reserve/battle/SkillRecords.h"

class CompBeHittable;

/// The shape in which an area effect hits.
class QVSkillShape : public Component {
public:
    using Targets = std::vector<Ref<CompBeHittable>>;

    ShapeData shape;  // `shape = Rectangle 2 6`

    /// Those that it touches, in their order. All shapes share this list, so it is good until the next call of any.
    const Targets& GetCollisionList(const Targets& targets) const;
    /// By any of its circles.
    bool IsCollision(const CompBeHittable& target) const;

private:
    bool Touches(Vector3 center, float circleRadius) const;

    FIELDS(QVSkillShape, shape);
};
