#pragma once

#include <span>

#include "client/battle/actors/ActorTypes.h"
#include "engine/Component.h"

class CompBeHittable;
class CompCollider;

/// One target that a shot touches in this frame.
struct CollisionInfo {
    float sqrDistance = 0;  // on the ground, from centre to centre
    Ref<CompBeHittable> hitCompBeHittable;
    Ref<CompCollider> hitCompCollider;  // the first of its circles that is touched
    Vector3 hitDirection;               // from where the shot was; zero when it was there already
};

/// A circle that flies with a shot. It touches whatever lies on its way since the frame before.
class CompShotCollider : public Component {
public:
    static constexpr float Not_Collisioned = -1;

    AllyFlagsType targetAlly = AllyFlagsType::Evil;

    /// Each target once, in the order in which they are listed.
    Event<std::span<const CollisionInfo>> onCollision;

    /// At the launch, whose place is no way from anywhere.
    void Init();
    /// Looks where it is now, and which way it has come.
    void Calc_CachingValues();
    /// The squared distance on the ground, or Not_Collisioned.
    float IsCollision(Vector3 targetPos, float targetRadius) const;

    void OnAwake() override;
    void OnEnable() override;
    void OnDisable() override;

private:
    friend class CompShotColliderManager;

    size_t _shotColliderListIndex = 0;
    Ref<CompCollider> _compCollider;
    std::optional<Vector3> _prevPosition;  // none before its first pass
    Vector3 _currPosition;
    Vector3 _centerPosBetweenPrevPosAndCurrPos;
    float _centerPosCircleRadius = 0;  // of a circle about that centre which holds all of its way
    float _sqrDistancePrevToCurr = 0;
    float _radius = 0;

    FIELDS(CompShotCollider);
};
