/*
 * Lays the two ends of a spline flight, and passes its start, stop and arrival through to the
 * spline's own player.
 */
#include "client/battle/field/CompEggSpawnPath.h"

#include "client/game/motion/JTargetTransform.h"
#include "client/game/motion/JTrans_JSplineBezier.h"

COMPONENT(CompEggSpawnPath);

void CompEggSpawnPath::SetWay(Vector3 start, Vector3 end) const {
    startPosition->SetPosition(start);
    endPosition->SetPosition(end);
    finalPositionDummy->SetPosition(end);
    finalPositionDummy->SetRotation({});
}

void CompEggSpawnPath::Play() {
    // Set before the start, so that the flight does not depend on the speed of game time.
    jTrans_JSplineBezier->unscaledTime = true;
    jTrans_JSplineBezier->Play();
}

void CompEggSpawnPath::Stop() { jTrans_JSplineBezier->Stop(); }

Ref<JTargetTransform> CompEggSpawnPath::Target() const {
    return Object().GetComponentInChildren<JTargetTransform>(Search::AlsoInactive);
}

const Event<>& CompEggSpawnPath::OnArrive() const { return jTrans_JSplineBezier->onArriveEvent; }
