#pragma once

#include "engine/Component.h"

class Effect;
class QVAnimationUI;

/// Flies from a point of the interface to another element, riding on the first particle of an effect.
class CompInGameGUIFollowParticleImg : public Component {
public:
    Ref<GameObject> target;
    Callback<> OnArrive;  // at the end, before it hides itself

    /// From this point, seen from the middle of its parent.
    virtual void Go(Vector2 beginPos);

    void OnDisable() override;
    void OnLateFrame() override;

protected:
    /// The particles have arrived.
    virtual void OnFinish() {}

private:
    Routine CR_Fly();

    Ref<GameObject> trans;               // what rides
    Ref<Effect> particle, arriveEffect;  // the flight; what shows at the target

    FIELDS(CompInGameGUIFollowParticleImg, trans, particle, arriveEffect, target);
};

/// A point for the star road.
class CompInGameGUIStarRoad : public CompInGameGUIFollowParticleImg {
public:
    void Go(Vector2 beginPos) override;

private:
    void OnFinish() override;

    Ref<QVAnimationUI> animator;
    std::vector<std::string> animationQueue;  // the last one goes on while it flies

    FIELDS(CompInGameGUIStarRoad, animator, animationQueue);
};
