/*
 * Checks what the mixer renders, sample by sample: volumes, pitch, loops, limits, pauses, and
 * changes without clicks. The tests play computed WAV data, and one real piece of music, on voices
 * and compare what Hear takes from the mixer with values worked out by hand. A voice is not told
 * its mixer, but each test makes the mixer first, so its voices are destroyed before it.
 */
#include "engine/sound/Mixer.h"

#include <cmath>
#include <numbers>

#include <gmock/gmock.h>

#include "engine/sound/Voice.h"
#include "tests/engine/sound/Recordings.h"

namespace {

constexpr StereoSample kSilent;

float Sine(double hertz, double second) { return 0.5f * std::sin(2 * std::numbers::pi * hertz * second); }

/// A click is a large one.
float LargestJump(float before, const std::vector<StereoSample>& heard) {
    float largest = 0;
    for (const StereoSample& sample : heard) {
        // exchange gives the sample before and stores this one, so the first jump is measured from
        // the level that was heard before this stretch. Only the left side is looked at.
        largest = std::max(largest, std::abs(sample.left - std::exchange(before, sample.left)));
    }
    return largest;
}

}  // namespace

TEST(Mixer, SumsItsVoicesAtTheirVolumesEachToItsLastSample) {
    Mixer mixer;
    Voice mono, stereo;
    mono.Play({"mono", Wav({0.5f, 0.25f, -0.5f})}, {.volume = 0.5f}, 0);
    stereo.Play({"stereo", Wav({0.125f, -0.125f}, Mixer::kRate, 2)}, {}, 0);

    // The mono voice gives 0.5 * 0.5 = 0.25 on both sides, and the stereo one adds 0.125 left and
    // -0.125 right. All values are sums of powers of two, so they can be compared exactly.
    const StereoSample expected[] = {{0.375f, 0.125f}, {0.125f, 0.125f}, {-0.25f, -0.25f}, kSilent};
    for (const StereoSample& sample : expected) EXPECT_EQ(Hear(mixer, 1. / Mixer::kRate)[0], sample);
}

TEST(Mixer, ALoopIsOneCleanToneAtAnyPitchAndRate) {
    const std::pair<int32_t, float> cases[] = {{44'100, 1}, {44'100, 2}, {44'100, 0.73f}, {8000, 1}, {48'000, 1.5f}};
    for (const auto& [rate, pitch] : cases) {
        // A hundredth of a second holds exactly three waves of 300 hertz, so the end of the loop
        // meets its beginning without a break.
        std::vector<float> threeWaves(rate / 100);
        for (size_t i = 0; i < threeWaves.size(); ++i) threeWaves[i] = Sine(300, double(i) / rate);
        Mixer mixer;
        Voice voice;
        voice.Play({"tone", Wav(threeWaves, rate)}, {.pitch = pitch, .loop = true}, 0);

        const auto heard = Hear(mixer, 0.1);
        for (size_t i = 10; i < heard.size(); ++i) {
            ASSERT_NEAR(heard[i].left, Sine(300. * pitch, double(i) / Mixer::kRate), 0.0005)
                << rate << " at pitch " << pitch << ", sample " << i;
        }
    }
}

TEST(Mixer, MusicComesRoundToTheVerySample) {
    const SoundClip music = SoundClip::Load("1000.ogg");
    Mixer mixer;
    Voice voice;
    // Every tenth sample: the piece has a multiple of ten, and is through in a tenth of the time.
    voice.Play(music, {.pitch = 10, .loop = true}, 0);
    const auto beginning = Hear(mixer, 0.1);
    // Together with the first 0.1 seconds this makes one full pass, so the next samples must be
    // those of the beginning.
    Hear(mixer, music.Length() / 10 - 0.1);

    // Two silences would be equal as well, so the beginning has to contain some sound.
    EXPECT_GT(LargestJump(0, beginning), 0.01);
    EXPECT_TRUE(Hear(mixer, 0.1) == beginning);
}

TEST(Mixer, ACrowdStaysWithinTheRange) {
    Mixer mixer;
    Voice voices[200];
    const SoundClip clip = Steady(-0.5f, 0.01);
    for (Voice& voice : voices) voice.Play(clip, {}, 0);
    // The plain sum would be 200 * -0.5 = -100.
    EXPECT_THAT(Hear(mixer, 0.005).back().left, testing::AllOf(testing::Ge(-1), testing::Le(-0.99)));
}

TEST(Mixer, ChangesAndStopsDoNotClick) {
    Mixer mixer;
    Voice voice;
    voice.Play(Steady(0.5f, 1), {}, 0);
    Hear(mixer, 0.01);

    voice.Change({.volume = 0.5f}, 0);
    const auto quieter = Hear(mixer, 0.01);
    // A sudden change from 0.5 to 0.25 would be a jump of 0.25, so the volume has to glide, and it
    // must have arrived within the 0.01 seconds.
    EXPECT_LT(LargestJump(0.5f, quieter), 0.005);
    EXPECT_EQ(quieter.back().left, 0.25f);

    voice.Stop();
    const auto stopped = Hear(mixer, 0.01);
    EXPECT_LT(LargestJump(0.25f, stopped), 0.005);
    EXPECT_EQ(stopped.back(), kSilent);
}

TEST(Mixer, InAPauseLoopsWaitAndEffectsRunOut) {
    std::vector<float> rising(Mixer::kRate);  // what is heard is half the second that it has reached
    for (size_t i = 0; i < rising.size(); ++i) rising[i] = 0.5f * i / Mixer::kRate;
    Mixer mixer;
    Voice music, effect;
    music.Play({"rising", Wav(rising)}, {.loop = true}, 0);
    Hear(mixer, 0.2);

    mixer.SetPaused(true);
    Hear(mixer, 0.01);
    effect.Play(Steady(0.5f, 0.3), {}, 0);
    // No jump at all, starting from 0, means that every sample is 0. The effect of 0.3 seconds
    // runs out unheard meanwhile.
    EXPECT_EQ(LargestJump(0, Hear(mixer, 0.4)), 0);

    mixer.SetPaused(false);
    // The loop goes on from about 0.2. Had it run on through the pause it would be past 0.6, and
    // an effect still playing would add its own 0.5.
    EXPECT_NEAR(2 * Hear(mixer, 0.01).back().left, 0.22, 0.01);
}
