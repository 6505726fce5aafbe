#pragma once

#include "client/DOduradira/Util/UpdateInterval.h"
#include "client/battle/actors/ActorRef.h"
#include "client/battle/actors/BoolVector3.h"
#include "engine/Component.h"

/// Walks the actor of its object towards the nearest enemy. Spawners switch it off, so only actors that a scene has
/// placed walk by themselves.
class CompAI : public Component {
public:
    BoolVector3 useFollowPosition{.x = true};  // the axes along which it walks
    float speed = 1;                           // metres a second

    void OnAwake() override;
    void OnFrame() override;

private:
    CompActor* FindTarget() const;

    Ref<CompActor> _compActor;
    ActorRef _target;
    UpdateInterval _findTargetInterval{0.2f};

    FIELDS(CompAI, useFollowPosition, speed);
};
