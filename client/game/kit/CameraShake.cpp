/*
 * Moves the object by a new random offset in each frame around the local position stored in
 * OnAwake, and puts it back there when the time is up.
 */
#include "client/game/kit/CameraShake.h"

#include "engine/values/Random.h"

COMPONENT(CameraShake);

namespace {

constexpr float kShortestFade = 0.0001f;

}  // namespace

void CameraShake::StartShake(float duration, float magnitude, float fadeIn, float fadeOut) {
    // The stopped routine doesn't reach its own reset, but the new one starts from
    // _originalLocalPos too, so offsets don't add up.
    _running.Stop();
    _running = StartRoutine(CR_Shake(duration, magnitude, fadeIn, fadeOut));
}

Routine CameraShake::CR_Shake(float duration, float magnitude, float fadeIn, float fadeOut) {
    for (float t = 0; t < duration; co_await NextFrame()) {
        const float strength = t < fadeIn               ? t / std::max(fadeIn, kShortestFade)
                               : t > duration - fadeOut ? (duration - t) / std::max(fadeOut, kShortestFade)
                                                        : 1;
        Object().SetLocalPosition(_originalLocalPos + Random::Shared().InUnitSphere() * (magnitude * strength));
        t += Time::Delta();
    }
    Object().SetLocalPosition(_originalLocalPos);
}
