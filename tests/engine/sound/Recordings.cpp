/*
 * Builds WAV data in memory and takes sound out of a mixer, so that the tests need neither
 * recordings nor a sound device.
 */
#include "tests/engine/sound/Recordings.h"

#include <algorithm>
#include <cmath>

namespace {

template <class Number> std::string BytesOf(Number number) {
    // The bytes come in the machine's own order, which fits WAV on little-endian machines.
    return {reinterpret_cast<const char*>(&number), sizeof number};
}

std::string Chunk(const std::string& name, const std::string& content) {
    return name + BytesOf<uint32_t>(content.size()) + content;
}

size_t SamplesIn(double seconds) { return std::lround(seconds * Mixer::kRate); }

}  // namespace

std::string Wav(const std::vector<float>& values, int32_t rate, int16_t channels) {
    const std::string format = BytesOf<int16_t>(1) + BytesOf(channels) + BytesOf(rate) + BytesOf(rate * channels * 2) +
                               BytesOf<int16_t>(channels * 2) + BytesOf<int16_t>(16);
    std::string data;
    // 0.5 becomes 16384. Values must lie from -1 to just below 1, since 32768 does not fit into 16
    // bits.
    for (const float value : values) data += BytesOf(int16_t(value * 32768));
    return Chunk("RIFF", "WAVE" + Chunk("fmt ", format) + Chunk("data", data));
}

SoundClip Steady(float level, double seconds) { return {"steady", Wav(std::vector(SamplesIn(seconds), level))}; }

std::vector<StereoSample> Hear(Mixer& mixer, double seconds) {
    // 9 lies far outside the range of sound, so a sample that Render leaves out is noticed.
    std::vector<StereoSample> heard(SamplesIn(seconds), {9, 9});
    for (std::span rest(heard); !rest.empty();) {
        const size_t count = std::min<size_t>(rest.size(), 300);
        mixer.Render(rest.first(count));
        rest = rest.subspan(count);
    }
    return heard;
}
