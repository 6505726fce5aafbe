#pragma once

#include "engine/Component.h"

class Effect;

/// Stretches a beam along z to its target. While that is gone, the beam keeps its length.
class EffectLength : public Component {
public:
    Ref<GameObject> targetObject;
    std::vector<Ref<Effect>> renderer;
    bool useHitPointEffect = false;
    Ref<GameObject> hitPointEffect;
    Vector3 hitPointEffectPosition;  // in the world; its z is the distance
    float distance = 0;

    void HitPointEffectOn() { hitPointEffect->SetActive(true); }
    void HitPointEffectOff() { hitPointEffect->SetActive(false); }

    void OnFrame() override;

    FIELDS(EffectLength, targetObject, renderer, useHitPointEffect, hitPointEffect, hitPointEffectPosition);
    ACTIONS(EffectLength, HitPointEffectOn, HitPointEffectOff);
};
