/*
 * Sends an object to a target along an effect's particle. Go places it and starts a routine, which
 * waits for the flight, calls OnFinish, plays the arrival effect and then calls OnArrive.
 * Meanwhile OnLateFrame keeps the rider on the particle.
 */
#include "client/ui/labels/CompInGameGUIFollowParticleImg.h"

#include "client/game/motion/QVAnimationUI.h"
#include "engine/Effect.h"

COMPONENT(CompInGameGUIFollowParticleImg);
COMPONENT(CompInGameGUIStarRoad);

void CompInGameGUIFollowParticleImg::Go(Vector2 beginPos) {
    Layout layout = Object().GetLayout();
    layout.offset = beginPos;
    Object().SetLayout(layout);
    arriveEffect->Object().SetActive(false);
    arriveEffect->Object().SetPosition(target->Position());
    particle->goal = target;
    Object().SetActive(true);
    // Asked after SetActive(true), so that a false answer stems from something above this object,
    // not from itself.
    if (!IsRunning()) return Object().SetActive(false);  // its screen is hidden
    // Otherwise the end of an earlier flight would hide the object in the middle of this one.
    StopAllRoutines();
    StartRoutine(CR_Fly());
}

Routine CompInGameGUIFollowParticleImg::CR_Fly() {
    co_await particle->Play();
    OnFinish();
    arriveEffect->Object().SetActive(true);
    co_await arriveEffect->Play();
    OnArrive();
    Object().SetActive(false);
}

void CompInGameGUIFollowParticleImg::OnDisable() {
    Object().SetActive(false);  // a flight that its screen has broken off does not come back with it
}

void CompInGameGUIFollowParticleImg::OnLateFrame() {
    if (particle->Now()) trans->SetPosition(particle->Rider());
}

void CompInGameGUIStarRoad::Go(Vector2 beginPos) {
    CompInGameGUIFollowParticleImg::Go(beginPos);
    if (!animator) return;
    animator->Object().SetActive(true);
    if (!animationQueue.empty()) animator->PlayQueue(animationQueue, {.loop = true});
}

void CompInGameGUIStarRoad::OnFinish() {
    if (animator) animator->Object().SetActive(false);
}
