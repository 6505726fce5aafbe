#pragma once

#include <cstdint>
#include <memory>
#include <span>
#include <string_view>

/// One moment of sound, each side from -1 to 1.
struct StereoSample {
    float left = 0, right = 0;

    bool operator==(const StereoSample&) const = default;
};

namespace detail {

/// Decodes a sound file piece by piece: WAV of 16 bits or Ogg Vorbis, with one channel or two.
class SoundReader {
public:
    /// Reads no more than the headers. Null for any other file. The bytes must outlive the reader.
    static std::unique_ptr<SoundReader> Open(std::string_view bytes);
    virtual ~SoundReader() = default;

    virtual int32_t Rate() const = 0;  // samples a second
    virtual int64_t SampleCount() const = 0;

    /// Fills the beginning of `samples` and tells how many; 0 at the end, which damage may bring early.
    virtual size_t Read(std::span<StereoSample> samples) = 0;
    virtual void Rewind() = 0;
};

}  // namespace detail
