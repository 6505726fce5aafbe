/*
 * Plays the input as a looping clip at raised pitch through a fresh mixer, and aborts when a
 * rendered sample leaves the range from -1 to 1.
 */
#include <array>
#include <cmath>
#include <cstdlib>

#include "engine/sound/Mixer.h"
#include "engine/sound/Voice.h"
#include "fuzz/Fuzz.h"

FUZZ(Sound) {
    const SoundClip clip("any", std::string(input));
    Mixer mixer;
    Voice voice;
    voice.Play(clip, {.pitch = 3.3f, .loop = true}, 0);
    std::array<StereoSample, 400> heard;
    mixer.Render(heard);
    for (const StereoSample& sample : heard) {
        // The negated comparison also catches NaN, for which each <= is false.
        if (!(std::abs(sample.left) <= 1 && std::abs(sample.right) <= 1)) std::abort();
    }
    if (!(clip.Length() > 0)) std::abort();
}
