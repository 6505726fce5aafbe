/*
 * Makes all copies of the effect at the start and reuses them. A copy's active state is the only
 * record of whether it is taken: Get switches a free one on, and CR_Play hides it when it has
 * played, which frees it.
 */
#include "client/game/main/TouchEffects.h"

#include <algorithm>

#include "client/ui/framework/Show.h"
#include "engine/input/Input.h"
#include "engine/input/Screen.h"
#include "engine/motion/Effect.h"

COMPONENT(TouchEffects);

void TouchEffects::CreateFX() {
    for (int32_t i = 0; i < kCopies; ++i)
        _fxPolling.push_back(Instantiate(fx->Object(), Object())->GetComponent<Effect>());
}

void TouchEffects::OnFrame() {
    const std::span<const Touch> touches = Input::Touches();
    // Only the first touch counts, and only in the frame in which it begins; a second finger
    // starts nothing.
    if (touches.empty() || touches.front().phase != TouchPhase::Began) return;
    const Ref<Effect> effect = Get();
    if (!effect) return;
    effect->Object().SetLayout({.anchors{0, 0, 0, 0}, .offset = Screen::ToUnits(touches.front().place)});
    StartRoutine(CR_Play(effect));
}

/// The first that is free, switched on.
Ref<Effect> TouchEffects::Get() {
    const auto free = std::ranges::find_if(_fxPolling, [](const auto& effect) { return !effect->Object().IsActive(); });
    if (free == _fxPolling.end()) return {};
    // Switched on before it is handed out, or the next search would find it again.
    Show(*free);
    return *free;
}

Routine TouchEffects::CR_Play(Ref<Effect> effect) {
    co_await effect->Now();
    Hide(effect);
}
