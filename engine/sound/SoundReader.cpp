/*
 * Decodes WAV and Ogg Vorbis bytes that already lie in memory into stereo samples.
 * SoundReader::Open picks a reader by the first four bytes, and OpenAs gives it out only when its
 * headers are accepted and it has at least one sample. WavReader walks a view over the file's data
 * chunk, while OggReader lets the Vorbis decoder pull from a MemoryStream. Neither copies the
 * file, so both depend on the caller's bytes until they are destroyed.
 */
#include "engine/sound/SoundReader.h"

#define OV_EXCLUDE_STATIC_CALLBACKS
#include <algorithm>
#include <cmath>

#include <vorbis/vorbisfile.h>

using detail::SoundReader;

namespace {

bool IsPlayable(int64_t channels, int64_t rate) {
    return (channels == 1 || channels == 2) && rate >= 4'000 && rate <= 192'000;
}

// Takes sizeof(Number) bytes, lowest first: 44 AC becomes 0xAC44, which is 44100. It does not look
// at the length, so the caller must know that the bytes are there.
template <class Number> Number LittleEndian(std::string_view bytes, size_t place) {
    uint32_t value = 0;
    for (size_t i = 0; i < sizeof(Number); ++i) value |= uint32_t{uint8_t(bytes[place + i])} << 8 * i;
    return static_cast<Number>(value);
}

/// What a WAV file holds under this name, as far as the file goes; empty when it has no such chunk.
std::string_view FindChunk(std::string_view file, std::string_view name) {
    // The first 12 bytes are RIFF, a size and WAVE; from there on each chunk begins with a name
    // and a size of 4 bytes each.
    for (size_t place = 12; place + 8 <= file.size();) {
        const size_t size = LittleEndian<uint32_t>(file, place + 4);
        if (file.substr(place, 4) == name) return file.substr(place + 8, size);
        // Chunks begin at even places, so one of 5 bytes takes 8 + 5 + 1 = 14.
        place += 8 + size + size % 2;
    }
    return {};
}

class WavReader final : public SoundReader {
public:
    bool Open(std::string_view file) {
        constexpr uint16_t kPlainSamples = 1;
        const std::string_view format = FindChunk(file, "fmt ");
        // The length goes first: a format that was found proves that the file reaches beyond byte
        // 8, where substr would otherwise throw.
        if (format.size() < 16 || file.substr(8, 4) != "WAVE") return false;
        if (LittleEndian<uint16_t>(format, 0) != kPlainSamples || LittleEndian<uint16_t>(format, 14) != 16)
            return false;
        _channels = LittleEndian<uint16_t>(format, 2);
        _rate = LittleEndian<int32_t>(format, 4);
        _unread = _data = FindChunk(file, "data");
        return IsPlayable(_channels, _rate);
    }

    int32_t Rate() const override { return _rate; }
    int64_t SampleCount() const override { return std::ssize(_data) / (2 * _channels); }
    void Rewind() override { _unread = _data; }

    size_t Read(std::span<StereoSample> samples) override {
        const size_t stride = 2 * _channels;
        const size_t count = std::min(samples.size(), _unread.size() / stride);
        for (StereoSample& sample : samples.first(count)) {
            // With one channel, stride - 2 is 0 and both sides get the same number; with two it is
            // 2, the right one. Dividing by 32768 maps -32768 to exactly -1.
            sample = {LittleEndian<int16_t>(_unread, 0) / 32768.f,
                      LittleEndian<int16_t>(_unread, stride - 2) / 32768.f};
            _unread.remove_prefix(stride);
        }
        return count;
    }

private:
    std::string_view _data, _unread;
    uint16_t _channels = 0;
    int32_t _rate = 0;
};

/// Bytes as the stream that the Vorbis decoder asks for.
struct MemoryStream {
    std::string_view bytes;
    size_t place = 0;

    static size_t Read(void* to, size_t size, size_t count, void* self) {
        auto& [bytes, place] = *static_cast<MemoryStream*>(self);
        const size_t copied = bytes.copy(static_cast<char*>(to), size * count, place);
        place += copied;
        return copied / size;
    }

    static int Seek(void* self, ogg_int64_t offset, int from) {
        auto& [bytes, place] = *static_cast<MemoryStream*>(self);
        // An offset that leads before the beginning wraps around to a huge number, so the one test
        // below turns down both directions.
        const size_t goal = (from == SEEK_SET ? 0 : from == SEEK_CUR ? place : bytes.size()) + offset;
        if (goal > bytes.size()) return -1;
        place = goal;
        return 0;
    }

    static long Tell(void* self) { return static_cast<long>(static_cast<MemoryStream*>(self)->place); }
};

class OggReader final : public SoundReader {
public:
    ~OggReader() override { ov_clear(&_decoder); }

    bool Open(std::string_view file) {
        _stream.bytes = file;
        const ov_callbacks access{MemoryStream::Read, MemoryStream::Seek, nullptr, MemoryStream::Tell};
        if (ov_open_callbacks(&_stream, &_decoder, nullptr, 0, access) != 0) return false;
        _sampleCount = ov_pcm_total(&_decoder, -1);
        const bool isOnePiece = ov_streams(&_decoder) == 1;  // pieces in a chain may each have another format
        return isOnePiece && IsPlayable(_decoder.vi->channels, _decoder.vi->rate);
    }

    int32_t Rate() const override { return int32_t(_decoder.vi->rate); }
    int64_t SampleCount() const override { return _sampleCount; }
    void Rewind() override { ov_pcm_seek(&_decoder, 0); }

    size_t Read(std::span<StereoSample> samples) override {
        float** channels = nullptr;
        // A hole is a gap in the data, after which decoding can go on; giving 0 for it would look
        // like the end. Other errors are negative and do become 0.
        long count = OV_HOLE;
        while (count == OV_HOLE) count = ov_read_float(&_decoder, &channels, int(samples.size()), nullptr);
        for (long i = 0; i < count; ++i)
            samples[i] = {Tame(channels[0][i]), Tame(channels[_decoder.vi->channels - 1][i])};
        return std::max(count, 0L);
    }

private:
    /// A damaged file can decode to any number, and to none.
    static float Tame(float value) { return std::isnan(value) ? 0 : std::clamp(value, -1.f, 1.f); }

    // The decoder keeps this address, so an OggReader must stay where it was made.
    MemoryStream _stream;
    OggVorbis_File _decoder{};
    int64_t _sampleCount = 0;
};

template <class Reader> std::unique_ptr<SoundReader> OpenAs(std::string_view bytes) {
    auto reader = std::make_unique<Reader>();
    // Open must succeed first: SampleCount of a WavReader divides by the channel count, which
    // could otherwise be 0.
    if (!reader->Open(bytes) || reader->SampleCount() <= 0) return nullptr;
    return reader;
}

}  // namespace

std::unique_ptr<SoundReader> SoundReader::Open(std::string_view bytes) {
    if (bytes.starts_with("RIFF")) return OpenAs<WavReader>(bytes);
    if (bytes.starts_with("OggS")) return OpenAs<OggReader>(bytes);
    return nullptr;
}
