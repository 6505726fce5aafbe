#pragma once

#include "client/DOduradira/Services/JPoolObject.h"
#include "client/game/motion/JPlayableMono.h"

class JTargetTransform;
class JTrans_JSplineBezier;

/// The way of a dragon from the slot machine to its place on the field. A pool lends it out for one flight, in real
/// time.
class CompEggSpawnPath : public Component, public IPlayable, public IJPoolObjectEvent {
public:
    void SetWay(Vector3 start, Vector3 end) const;
    void Play() override;
    void Stop() override;
    /// What flies there.
    Ref<JTargetTransform> Target() const;
    /// Once for each flight.
    const Event<>& OnArrive() const;

    void OnSpawnedBeforeEnable() override {}
    void OnDespawned() override { Stop(); }

private:
    Ref<JTrans_JSplineBezier> jTrans_JSplineBezier;
    Ref<GameObject> startPosition, endPosition, finalPositionDummy;

    FIELDS(CompEggSpawnPath, jTrans_JSplineBezier, startPosition, endPosition, finalPositionDummy);
};
