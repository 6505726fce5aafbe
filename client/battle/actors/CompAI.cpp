/*
 * Moves its object each frame towards the closest living enemy, while its own actor is alive. It
 * keeps one target until that dies or its reference empties, and then searches at the pace of the
 * interval.
 */
#include "client/battle/actors/CompAI.h"

#include <cmath>

#include "client/battle/actors/CompActor.h"
#include "client/battle/control/BattleOrder.h"
#include "engine/math/VectorMath.h"

COMPONENT(CompAI, BattleOrder::kActors);

void CompAI::OnAwake() { _compActor = GetComponent<CompActor>(); }

/// The nearest along x.
CompActor* CompAI::FindTarget() const {
    CompActor* nearest = nullptr;
    float least = 0;
    for (CompActor* actor : CompActor::Enabled()) {
        if (!actor->IsAlive() || actor->GetPartyMember()->myAlly != _compActor->GetPartyMember()->enemyAlly) continue;
        const float distance = std::abs(actor->Object().Position().x - Object().Position().x);
        // Only a strictly smaller distance replaces the one found earlier.
        if (nearest && distance >= least) continue;
        nearest = actor;
        least = distance;
    }
    return nearest;
}

void CompAI::OnFrame() {
    if (!_compActor || !_compActor->IsAlive()) return;
    if (_target && !_target->IsAlive()) _target = nullptr;
    if (!_target && _findTargetInterval.IsOnTime(float(Time::Game()))) _target = FindTarget();
    if (!_target) return;
    const Vector3 own = Object().Position(), its = _target->Object().Position();
    // An axis that is switched off takes its own coordinate as the goal, so nothing moves along
    // it.
    const Vector3 goal{useFollowPosition.x ? its.x : own.x, useFollowPosition.y ? its.y : own.y,
                       useFollowPosition.z ? its.z : own.z};
    Object().SetPosition(MoveTowards(own, goal, speed * Time::Delta()));
}
