#pragma once

#include "engine/Component.h"

class Effect;

/// On a canvas: shows a copy of its effect wherever the first finger goes down, unless all copies are playing.
class TouchEffects : public Component {
public:
    static constexpr int32_t kCopies = 15;

    void OnStart() override { CreateFX(); }
    void OnFrame() override;

private:
    void CreateFX();
    Ref<Effect> Get();
    static Routine CR_Play(Ref<Effect> effect);

    Ref<Effect> fx;  // hidden
    std::vector<Ref<Effect>> _fxPolling;

    FIELDS(TouchEffects, fx);
};
