/*
 * Writes blended values into named fields of visuals and can take each write back. Every step
 * first undoes the step before, then blends from start to end and remembers what it replaced.
 * Stopping undoes the last step, so no written value outlives the play.
 */
#include "client/game/motion/JMaterial_ColorAnimation.h"

#include "engine/math/ColorMath.h"
#include "engine/math/VectorMath.h"
#include "engine/view/Visual.h"

COMPONENT(JMaterial_ColorAnimation);

namespace {

/// Empty when the visual is gone, or has no such field of this type.
template <class T> Ref<T> FieldOf(const MaterialInfo& info) {
    const Ref<Component> owner = info.targetRenderer.As<Component>();
    const Field* field = owner ? owner->Class().Fields().Find(info.parameterName) : nullptr;
    // The type must match exactly, because the cast below is unchecked.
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
    // Newest first, for fields written twice: if A became B and then C, the undo goes from C to B
    // to A.
    for (; !_written.empty(); _written.pop_back()) {
        const auto& [field, own, value] = _written.back();
        // A field that no longer holds the written value was set by someone else, and keeps that.
        if (field && *field == value) *field = own;
    }
}

void JMaterial_ColorAnimation::OnAwake() {
    // Taken once, on awaking; later plays start from the same values.
    TakeStartValues(materialColorInfo_List);
    TakeStartValues(materialFloatInfo_List);
}

void JMaterial_ColorAnimation::Play() {
    if (Time::Game() < _nextPlay) return;
    _nextPlay = Time::Game() + leastInterval;
    JTransNormalTime::Play();
    // Shows the start in this very frame, if the base class did begin to play.
    if (_isPlaying) DoUpdate_Main(0);
}

void JMaterial_ColorAnimation::Stop() {
    JTransNormalTime::Stop();
    _colors.Remove();
    _floats.Remove();
}

void JMaterial_ColorAnimation::DoUpdate_Main(float t) {
    // The end value is not left standing: at 1 an unlooped play restores the fields.
    if (t >= 1 && !loop) return Stop();
    _colors.Remove();
    _floats.Remove();
    const float share = curve.Evaluate(t);
    for (const auto& info : materialColorInfo_List) _colors.Apply(info, LerpUnclamped(info.start, info.end, share));
    for (const auto& info : materialFloatInfo_List) _floats.Apply(info, LerpUnclamped(info.start, info.end, share));
}
