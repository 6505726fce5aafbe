/*
 * Checks when a voice stops by handing it times in seconds instead of waiting.
 */
#include "engine/sound/Voice.h"

#include <cmath>

#include <gmock/gmock.h>

#include "tests/engine/sound/Recordings.h"

TEST(Voice, PlaysForLengthByPitchWithoutAnybodyListening) {
    // The recording of 0.5 s lasts 0.5 / pitch, so 0.25 s at pitch 2. With a pitch of -1 or NAN it
    // still ends, after 8 s.
    const std::pair<SoundSettings, double> cases[] = {
        {{}, 0.5}, {{.volume = 0}, 0.5}, {{.pitch = 2}, 0.25}, {{.pitch = -1}, 8}, {{.pitch = NAN}, 8}};
    for (const auto& [settings, seconds] : cases) {
        Voice voice;
        voice.Play(Steady(0, 0.5), settings, 7);
        EXPECT_TRUE(voice.IsPlaying(7));
        EXPECT_TRUE(voice.IsPlaying(7 + seconds - 0.001)) << settings.pitch;
        EXPECT_FALSE(voice.IsPlaying(7 + seconds)) << settings.pitch;
    }
}

TEST(Voice, ALoopThatIsLetGoEndsWithItsRoundAndStaysEnded) {
    Voice voice;
    voice.Play(Steady(0, 1), {.loop = true}, 0);
    // At 100.5 half a round is left, which pitch 2 plays in 0.25 s, so the end is at 100.75.
    voice.Change({.pitch = 2}, 100.5);
    EXPECT_TRUE(voice.IsPlaying(100.74));
    EXPECT_FALSE(voice.IsPlaying(100.75));

    voice.Change({.loop = true}, 101);
    EXPECT_FALSE(voice.IsPlaying(101));
}
