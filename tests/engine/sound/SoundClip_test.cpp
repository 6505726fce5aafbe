/*
 * Checks how a clip gets its length from its data, and what takes its place when the data is
 * broken or missing. The data is either computed or put into Content under a name, and HeardLog
 * shows what was reported.
 */
#include "engine/sound/SoundClip.h"

#include <gmock/gmock.h>

#include "engine/content/Content.h"
#include "tests/engine/sound/Recordings.h"
#include "tests/support/HeardLog.h"

using testing::ElementsAre;
using testing::IsEmpty;

TEST(SoundClip, KnowsItsLengthFromTheHeaders) {
    const std::string second = Wav(std::vector(8000, 0.f), 8000);
    // Stereo: 8000 values are 4000 pairs, at 16,000 a second 0.25 seconds. The extra chunk goes in
    // at byte 36, right before the data, and has 3 bytes of content and one to fill up to an even
    // number. The cut keeps the 44 bytes of headers and 4000 and a half samples, and the half does
    // not count.
    const struct {
        const char* name;
        std::string bytes;
        double length;
    } cases[] = {
        {"mono", second, 1},
        {"stereo", Wav(std::vector(8000, 0.f), 16'000, 2), 0.25},
        {"odd chunk before the data", std::string(second).insert(36, std::string("LIST\3\0\0\0abc\0", 12)), 1},
        {"cut short within a sample", second.substr(0, 44 + 8001), 0.5},
    };
    for (const auto& [name, bytes, length] : cases) EXPECT_EQ(SoundClip(name, bytes).Length(), length) << name;
}

TEST(SoundClip, WhatCannotBePlayedIsOneLineInTheLogAndAShortSilence) {
    const std::string good = Wav({0.5f, 0.5f, 0.5f});
    // Byte 30 lies within the format chunk, which ends at 36. Byte 34 holds the bits per sample,
    // and \x18 makes them 24.
    const std::pair<std::string, std::string> broken[] = {
        {"text.wav", "no sound at all"},
        {"header.wav", good.substr(0, 30)},
        {"empty.wav", Wav({})},
        {"rate.wav", Wav({0.5f}, 0)},
        {"channels.wav", Wav({0.5f}, 8000, 0)},
        {"bits.wav", std::string(good).replace(34, 1, "\x18")},
        {"header.ogg", Content::Read("sounds/1000.ogg")->substr(0, 2000)},
    };
    HeardLog log;
    for (const auto& [name, bytes] : broken) {
        Content::Put("sounds/" + name, bytes);
        // Loaded twice, but the log gets one line.
        SoundClip::Load(name);
        EXPECT_EQ(SoundClip::Load(name).Length(), 0.1) << name;
        EXPECT_THAT(log.Take(), ElementsAre("[Sound] " + name + " is broken"));
    }
}

TEST(SoundClip, AMissingOneIsFoundOnceItHasBeenDownloaded) {
    HeardLog log;
    EXPECT_EQ(SoundClip::Load("late.wav").Length(), 0.1);
    EXPECT_THAT(log.Take(), ElementsAre("[Sound] late.wav is missing"));

    Content::Put("sounds/late.wav", Wav(std::vector(16'000, 0.f), 8000));
    // The silence given for a missing clip is not kept for good: 16,000 samples at 8000 a second
    // now give 2 seconds.
    EXPECT_EQ(SoundClip::Load("late.wav").Length(), 2);
}

TEST(SoundClip, ReadsAllThatTheBuildRenders) {
    HeardLog log;
    Content::Mount(Content::InProject("build/made/bundle"));
    // Without the build's output the list could be empty, and the loop would pass without having
    // checked a thing.
    ASSERT_TRUE(Content::Has("sounds/1003.ogg"));
    for (const std::string& name : Content::List("sounds")) {
        const double length = SoundClip::Load(name).Length();
        EXPECT_TRUE(name.ends_with(".ogg") ? length >= 40 && length <= 90 : length < 3.5) << name << ' ' << length;
    }
    EXPECT_THAT(log.Take(), IsEmpty());
}
