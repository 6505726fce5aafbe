/*
 * Plays a voice through a Speaker whose device writes into a file, then searches that file for the
 * samples that the voice was asked to play. The fixture sets SDL's environment variables before a
 * test builds its Speaker, and clears them and deletes the file afterwards.
 */
#include "engine/sound/Speaker.h"

#include <cstdlib>
#include <fstream>

#include <gmock/gmock.h>
#include <unistd.h>

#include "engine/sound/Voice.h"
#include "tests/engine/sound/Recordings.h"

namespace {

/// SDL's driver "disk" is a device that writes what it plays into a file.
class SpeakerOnDisk : public testing::Test {
protected:
    SpeakerOnDisk() {
        setenv("SDL_AUDIODRIVER", "disk", true);
        setenv("SDL_DISKAUDIOFILE", _file.c_str(), true);
    }

    ~SpeakerOnDisk() override {
        unsetenv("SDL_AUDIODRIVER");
        unsetenv("SDL_DISKAUDIOFILE");
        unlink(_file.c_str());
    }

    bool SoonPlays(StereoSample wanted) const {
        // Reads the file afresh from its start up to 2000 times with 10 ms between, so a sample
        // that does not come fails the test after some 20 seconds.
        for (int tries = 0; tries < 2000; ++tries, usleep(10'000)) {
            std::ifstream played(_file, std::ios::binary);
            for (StereoSample sample; played.read(reinterpret_cast<char*>(&sample), sizeof sample);) {
                if (sample == wanted) return true;
            }
        }
        return false;
    }

private:
    std::string _file = testing::TempDir() + "speaker-" + std::to_string(getpid());
};

}  // namespace

TEST_F(SpeakerOnDisk, PlaysWhatAVoiceSays) {
    Voice outlivesTheSpeaker;
    const Speaker speaker;
    ASSERT_TRUE(speaker.HasDevice());

    outlivesTheSpeaker.Play({"sides", Wav({0.5f, -0.25f}, Mixer::kRate, 2)}, {.loop = true}, 0);
    EXPECT_TRUE(SoonPlays({0.5f, -0.25f}));
    // Half of 0.5 and -0.25; these fractions are exact in binary, so == can find them.
    outlivesTheSpeaker.Change({.volume = 0.5f, .loop = true}, 0);
    EXPECT_TRUE(SoonPlays({0.25f, -0.125f}));
}

TEST_F(SpeakerOnDisk, WithoutADeviceNothingPilesUp) {
    // First the driver cannot open its file, then there is no such driver.
    for (const char* setting : {"SDL_DISKAUDIOFILE", "SDL_AUDIODRIVER"}) {
        setenv(setting, "/no/such/thing", true);
        const Speaker speaker;
        EXPECT_FALSE(speaker.HasDevice()) << setting;
        EXPECT_EQ(Mixer::Current(), nullptr) << setting;
    }
}
