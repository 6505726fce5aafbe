/*
 * Covers and uncovers the screen, either through an Animator's clips or through a CanvasGroup's
 * alpha. Each fade clears _isFadeInComplete as it starts, and only a fade-in whose clip or tween
 * reports success can set it again.
 */
#include "client/game/kit/Faders.h"

#include "engine/canvas/Canvas.h"
#include "engine/motion/Animator.h"
#include "engine/motion/Tween.h"

COMPONENT(FaderBasic);
COMPONENT(AnimatorFader);
COMPONENT(ColorFader);

namespace {

constexpr float kColorFadeSeconds = 1;

}  // namespace

Routine AnimatorFader::FadeIn() {
    _isFadeInComplete = false;
    animator->speed = speed;
    animator->pace = Pace::Real;
    if (co_await animator->Play("transition_in", {.blend = 0})) _isFadeInComplete = true;
}

Routine AnimatorFader::FadeOut() {
    _isFadeInComplete = false;
    // The pace isn't set here, so after a FadeIn it is still Real.
    animator->speed = speed;
    co_await animator->Play("transition_out", {.blend = 0, .from = fadeTime > 0 ? 0.1f : 0});
}

void ColorFader::OnAwake() {
    fadeCanvasGroup->alpha = 0;
    fadeCanvasGroup->takesInput = false;
}

Routine ColorFader::FadeIn() {
    _isFadeInComplete = false;
    if (!co_await Tween(fadeCanvasGroup, &CanvasGroup::alpha, 1, kColorFadeSeconds, {.pace = Pace::Real})) co_return;
    co_await NextFrame();  // the player has seen the cover
    // A fade-out may have begun during that frame, so the alpha is looked at once more.
    _isFadeInComplete = fadeCanvasGroup->alpha == 1;
}

Routine ColorFader::FadeOut() {
    _isFadeInComplete = false;
    co_await Tween(fadeCanvasGroup, &CanvasGroup::alpha, 0, kColorFadeSeconds, {.pace = Pace::Real});
    co_await NextFrame();
}
