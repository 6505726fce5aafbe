#pragma once

#include "engine/Component.h"

class Effect;
class Visual;

/// Plays the effects of a copy once, and then destroys it.
class ParticleEffectSpawner : public Component {
public:
    /// The orders of its effects count from that of `referenceRenderer`, if there is one.
    static Ref<GameObject> Create(Ref<GameObject> original, Ref<GameObject> parent, Ref<Visual> referenceRenderer,
                                  Vector3 localPosition);

    void OnEnable() override { StartRoutine(CR_PlayAndDestroy()); }

private:
    Routine CR_PlayAndDestroy();

    FIELDS(ParticleEffectSpawner);
};
