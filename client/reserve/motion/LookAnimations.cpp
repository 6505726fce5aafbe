/*
 * Animates looks in two ways: one component scrolls a texture offset while it plays, the other
 * reads an effect's particles, pulls them and writes them back. Pulled works out one particle's
 * new place from the list that OnFrame is just changing.
 */
#include "client/reserve/motion/LookAnimations.h"

#include "engine/math/ColorMath.h"
#include "engine/math/VectorMath.h"
#include "engine/motion/Effect.h"
#include "engine/view/Textured.h"

COMPONENT(JMaterial_UVAnimation);
COMPONENT(JParticleAttractor);

void JMaterial_UVAnimation::OnStart() {
    if (!targetRenderer) targetRenderer = Object().GetComponentInChildren<Textured>(Search::AlsoInactive);
}

void JMaterial_UVAnimation::OnFrame() {
    if (!IsPlaying()) return;
    // The remainder keeps the sign: 0.9 + 0.2 goes on at 0.1, and -0.9 - 0.2 at -0.1.
    offsetX = std::fmod(offsetX + DeltaTime() * scrollXSpeed, 1.f);
    offsetY = std::fmod(offsetY + DeltaTime() * scrollYSpeed, 1.f);
    if (targetRenderer) targetRenderer->textureOffset = {offsetX, offsetY};
}

void JParticleAttractor::OnStart() { _effect = GetComponent<Effect>(); }

void JParticleAttractor::OnFrame() {
    if (!target || !_effect) return;
    _effect->ReadParticles(_particles);
    for (size_t i = 0; i < _particles.size(); ++i) _particles[i] = Pulled(i, target->Position(), speed * Time::Delta());
    _effect->MoveParticles(_particles);
}

Vector3 JParticleAttractor::Pulled(size_t index, Vector3 goal, float step) const {
    const Vector3 place = _particles[index];
    // At a speed of 5 and a frame of 0.02 seconds the step is 0.1, a tenth of the way left.
    if (moveType == MoveType::Linear) return LerpUnclamped(place, goal, step);
    if (moveType == MoveType::Move) return MoveTowards(place, goal, step);
    // In Self the last particle follows the first, which has already moved in this frame.
    return SlerpUnclamped(place, moveType == MoveType::Self ? _particles[(index + 1) % _particles.size()] : goal, step);
}
