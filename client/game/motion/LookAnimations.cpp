/*
 * Changes how things look while the game runs: color and number fields of a component, the offset
 * of a texture, the places of an effect's particles. The field animation finds its targets by
 * name, writes a blended value over each and remembers what was there; each step and each Stop
 * puts the remembered values back. The other two do their work in OnFrame.
 */
#include "client/game/motion/LookAnimations.h"

#include "engine/math/ColorMath.h"
#include "engine/math/VectorMath.h"
#include "engine/motion/Effect.h"
#include "engine/view/Textured.h"

COMPONENT(JMaterial_ColorAnimation);
COMPONENT(JMaterial_UVAnimation);
COMPONENT(JParticleAttractor);

namespace {

/// Empty when the visual is gone, or has no such field of this type.
template <class T> Ref<T> FieldOf(const MaterialInfo& info) {
    const Ref<Component> owner = info.targetRenderer.As<Component>();
    const Field* field = owner ? owner->Class().Fields().Find(info.parameterName) : nullptr;
    // The cast below relies on this exact match: a float field asked for as a color gives nothing.
    if (!field || field->type != &kType<T>) return nullptr;
    return {*static_cast<T*>(field->In(owner.Get())), *owner};
}

template <class Info> void TakeStartValues(std::vector<Info>& infos) {
    for (Info& info : infos) {
        const auto field = FieldOf<decltype(info.start)>(info);
        if (field && info.useCurrentValueAsStartValue) info.start = *field;
    }
}

}  // namespace

template <class T> void JMaterial_ColorAnimation::Overrides<T>::Apply(const MaterialInfo& info, T value) {
    if (const Ref<T> field = FieldOf<T>(info)) _written.push_back({field, std::exchange(*field, value), value});
}

template <class T> void JMaterial_ColorAnimation::Overrides<T>::Remove() {
    // Backwards, because two entries may name the same field: 1 overwritten by 2 and then by 3
    // goes back to 2, then to 1.
    for (; !_written.empty(); _written.pop_back()) {
        const auto& [field, own, value] = _written.back();
        // A value that something else has written since is left alone.
        if (field && *field == value) *field = own;
    }
}

void JMaterial_ColorAnimation::OnAwake() {
    TakeStartValues(materialColorInfo_List);
    TakeStartValues(materialFloatInfo_List);
}

void JMaterial_ColorAnimation::Play() {
    // A refused call returns before the interval is set, so it doesn't put off the next possible
    // one.
    if (Time::Game() < _nextPlay) return;
    _nextPlay = Time::Game() + leastInterval;
    JTransNormalTime::Play();
    if (_isPlaying) DoUpdate_Main(0);
}

void JMaterial_ColorAnimation::Stop() {
    JTransNormalTime::Stop();
    _colors.Remove();
    _floats.Remove();
}

void JMaterial_ColorAnimation::DoUpdate_Main(float t) {
    // Stop puts the fields' own values back, so the end values don't stay after a run without a
    // loop.
    if (t >= 1 && !loop) return Stop();
    // Without this the list would grow by an entry for each field in each step.
    _colors.Remove();
    _floats.Remove();
    const float share = curve.Evaluate(t);
    for (const auto& info : materialColorInfo_List) _colors.Apply(info, LerpUnclamped(info.start, info.end, share));
    for (const auto& info : materialFloatInfo_List) _floats.Apply(info, LerpUnclamped(info.start, info.end, share));
}

void JMaterial_UVAnimation::OnStart() {
    if (!targetRenderer) targetRenderer = Object().GetComponentInChildren<Textured>(Search::AlsoInactive);
}

void JMaterial_UVAnimation::OnFrame() {
    if (!IsPlaying()) return;
    // fmod keeps the sign: 0.9 + 0.2 wraps to 0.1, and -0.9 - 0.2 to -0.1.
    offsetX = std::fmod(offsetX + DeltaTime() * scrollXSpeed, 1.f);
    offsetY = std::fmod(offsetY + DeltaTime() * scrollYSpeed, 1.f);
    if (targetRenderer) targetRenderer->textureOffset = {offsetX, offsetY};
}

void JParticleAttractor::OnStart() { _effect = GetComponent<Effect>(); }

void JParticleAttractor::OnFrame() {
    if (!target || !_effect) return;
    _effect->ReadParticles(_particles);
    // In place, so with Self the last particle is drawn toward the first one's new position.
    for (size_t i = 0; i < _particles.size(); ++i) _particles[i] = Pulled(i, target->Position(), speed * Time::Delta());
    _effect->MoveParticles(_particles);
}

Vector3 JParticleAttractor::Pulled(size_t index, Vector3 goal, float step) const {
    const Vector3 place = _particles[index];
    // A share of the remaining way, so it slows down near the goal, while Move covers a fixed
    // distance. A step of 0.04 means 4 percent of the rest here, and 0.04 units there.
    if (moveType == MoveType::Linear) return LerpUnclamped(place, goal, step);
    if (moveType == MoveType::Move) return MoveTowards(place, goal, step);
    return SlerpUnclamped(place, moveType == MoveType::Self ? _particles[(index + 1) % _particles.size()] : goal, step);
}
