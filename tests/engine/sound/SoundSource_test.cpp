/*
 * Checks SoundSource from the outside, by what the mixer gives and by IsPlaying, while the world
 * is stepped or real time passes. The clip stays at 0.5, so the level heard is half the volume.
 * The source is made in the world, and that after the mixer, so they are destroyed in reverse
 * order.
 */
#include "engine/sound/SoundSource.h"

#include <gmock/gmock.h>

#include "engine/World.h"
#include "tests/engine/sound/Recordings.h"
#include "tests/support/HeardLog.h"

namespace {

class SoundSourceTest : public testing::Test {
protected:
    SoundSourceTest() { source->clip = Steady(0.5f, 1); }

    // The last of these samples is taken, when a change of volume has finished its glide.
    float HeardLevel() { return Hear(mixer, 0.01).back().left; }

    Mixer mixer;
    World world;
    Ref<SoundSource> source = GameObject::Create("source")->AddComponent<SoundSource>();
};

}  // namespace

TEST_F(SoundSourceTest, EndsByRealTimeWhileTheGameStandsStill) {
    Time::SetSpeed(0);
    // The clip of one second now lasts half a second: a quarter passes in Step despite speed 0,
    // the rest in PassRealTime.
    source->pitch = 2;
    source->Play();
    EXPECT_TRUE(source->IsPlaying());
    world.Step(0.25);
    EXPECT_TRUE(source->IsPlaying());
    world.PassRealTime(0.25);
    EXPECT_FALSE(source->IsPlaying());
}

TEST_F(SoundSourceTest, ItsVolumeIsHeardAfterEachFrameAndAtZeroItPlaysOn) {
    source->Play();
    // The 0 stands in the middle, so that the 1 after it shows that the sound has kept running.
    for (const float volume : {0.5f, 0.f, 1.f}) {
        source->volume = volume;
        world.Step(0.02);
        EXPECT_EQ(HeardLevel(), 0.5f * volume);
        EXPECT_TRUE(source->IsPlaying());
    }
}

TEST_F(SoundSourceTest, PlayedAgainItSoundsOnceAndHiddenNotAtAll) {
    source->loop = true;
    source->Play();
    source->Play();
    // Two voices at once would be louder than 0.5.
    EXPECT_EQ(HeardLevel(), 0.5f);

    source->Object().SetActive(false);
    source->Play();
    EXPECT_FALSE(source->IsPlaying());
    EXPECT_EQ(HeardLevel(), 0);
}

TEST_F(SoundSourceTest, IsSilentInTheBackground) {
    source->loop = true;
    source->Play();
    world.SetPaused(true);
    // Far longer than the clip, but the loop is still there after the pause.
    world.PassRealTime(60);
    EXPECT_EQ(HeardLevel(), 0);

    world.SetPaused(false);
    EXPECT_TRUE(source->IsPlaying());
    EXPECT_EQ(HeardLevel(), 0.5f);
}

TEST_F(SoundSourceTest, AMissingClipPlaysAShortSilenceAndNoClipNothing) {
    const HeardLog log;
    source->clip = SoundClip("lost.wav", "");
    source->Play();
    EXPECT_TRUE(source->IsPlaying());
    EXPECT_EQ(HeardLevel(), 0);
    // Just over the 0.1 seconds that a broken clip lasts.
    world.Step(0.11);
    EXPECT_FALSE(source->IsPlaying());

    source->clip = {};
    // Even a loop does not start without a clip.
    source->loop = true;
    source->Play();
    EXPECT_FALSE(source->IsPlaying());
}
