#include "client/reserve/kernel/ParticleEffectSpawner.h"

#include "engine/Effect.h"

COMPONENT(ParticleEffectSpawner);

Ref<GameObject> ParticleEffectSpawner::Create(Ref<GameObject> original, Ref<GameObject> parent,
                                              Ref<Visual> referenceRenderer, Vector3 localPosition) {
    const Ref<GameObject> copy = Instantiate(original, parent);
    copy->SetLocalPosition(localPosition);
    if (referenceRenderer) {
        for (const Ref<Effect>& effect : copy->GetComponentsInChildren<Effect>())
            effect->order += referenceRenderer->order;
    }
    copy->SetActive(true);
    copy->AddComponent<ParticleEffectSpawner>();
    return copy;
}

Routine ParticleEffectSpawner::CR_PlayAndDestroy() {
    std::vector<Playing> playings;
    if (const Ref<Effect> first = Object().GetComponentInChildren<Effect>()) {
        for (const Ref<Effect>& effect : first->Object().GetComponentsInChildren<Effect>())
            playings.push_back(effect->Play());
    }
    for (const Playing& playing : playings) co_await playing;
    Destroy(Object());
}
