/*
 * Filters targets by whether their collider circles touch a shape that lies where its object
 * stands and turns with it. GetCollisionList asks IsCollision for each target, which tries the
 * circles in Touches until one fits.
 */
#include "client/reserve/battle/QVSkillShape.h"

#include <algorithm>

#include "client/battle/shots/CompBeHittable.h"
#include "client/battle/shots/CompCollider.h"
#include "client/reserve/battle/QVCollisionUtil.h"
#include "engine/objects/PerWorld.h"

COMPONENT(QVSkillShape);

static PerWorld<QVSkillShape::Targets> checkList;

const QVSkillShape::Targets& QVSkillShape::GetCollisionList(const Targets& targets) const {
    // Don't pass in the list got from an earlier call: it would be emptied here before it is read.
    checkList->clear();
    for (const Ref<CompBeHittable>& target : targets) {
        if (IsCollision(*target)) checkList->push_back(target);
    }
    return *checkList;
}

bool QVSkillShape::IsCollision(const CompBeHittable& target) const {
    // A target without colliders is never hit.
    return std::ranges::any_of(target.Get_CompCollider_List(), [this](const Ref<CompCollider>& circle) {
        return Touches(circle->Object().Position(), circle->radius);
    });
}

bool QVSkillShape::Touches(Vector3 center, float circleRadius) const {
    const Vector3 place = Object().Position(), ahead = Object().Forward();
    // These names bind by position, so they must follow the order of fields in ShapeData.
    const auto& [kind, width, range, radius, degree] = shape;
    const auto touchesBox = [&](Vector3 middle, float wide, float high) {
        return QVCollisionUtil::CircleRectangleCollision(center, circleRadius, middle, wide, high, Object().Rotation());
    };
    switch (kind) {
        case eSkillShape::Circle: return QVCollisionUtil::CircleCircleCollision(center, circleRadius, place, radius);
        // The rectangle starts at the object: with range 6 its middle lies 3 ahead.
        case eSkillShape::Rectangle: return touchesBox(place + ahead * (range / 2), width, range);
        case eSkillShape::Radial:
            return QVCollisionUtil::CircleSectorCollision(center, circleRadius, place, range, degree, ahead);
        // Two bars centred on the object: radius 3 and width 1 give 6 by 1 and 1 by 6.
        case eSkillShape::Cross: return touchesBox(place, 2 * radius, width) || touchesBox(place, width, 2 * radius);
    }
    return false;
}
