#include <vector>

#include "bench/Bench.h"
#include "engine/content/Content.h"
#include "engine/sound/Mixer.h"
#include "engine/sound/Voice.h"

BENCH(Sound) {
    const auto loadMusic = [] { Keep(SoundClip("music", *Content::Read("sounds/1000.ogg")).Length()); };
    Compare({"a piece of music loaded, against a frame", 0.2}, loadMusic, 1 / 60.);

    Mixer mixer;
    Voice music, effects[32];
    music.Play(SoundClip::Load("1000.ogg"), {.loop = true}, 0);
    for (Voice& effect : effects) effect.Play(SoundClip::Load("1400.wav"), {.pitch = 1.1f, .loop = true}, 0);
    std::vector<StereoSample> second(Mixer::kRate);
    Compare({"a second of music and 32 effects mixed", 0.04}, [&] { mixer.Render(second); }, 1.);
}
