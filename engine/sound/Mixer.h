#pragma once

#include <atomic>
#include <memory>
#include <mutex>
#include <span>
#include <vector>

#include "engine/sound/SoundClip.h"
#include "engine/sound/SoundReader.h"

namespace detail {

/// What a Voice asks of the Mixer. The main thread writes it while the other one reads, and neither waits.
struct Cue {
    explicit Cue(SoundClip played) : clip(std::move(played)) {}

    const SoundClip clip;
    std::atomic<float> volume = 1, pitch = 1;
    std::atomic<bool> loop = false, isStopped = false;
};

}  // namespace detail

/// Decodes and sums all voices that begin while it lives. The Speaker has one; a test makes its own and listens.
class Mixer {
public:
    static constexpr int32_t kRate = 44'100;  // samples a second

    Mixer();
    ~Mixer();

    /// Null when nobody listens. There is one at most.
    static Mixer* Current();

    void Add(std::shared_ptr<const detail::Cue> cue);

    /// Silence, in which loops wait and everything else runs out, as it does by the clock.
    void SetPaused(bool isPaused) { _isPaused = isPaused; }

    /// The next samples. This alone may be called by another thread.
    void Render(std::span<StereoSample> output);

private:
    class Channel;

    void AdmitArrivals();

    std::mutex _arrivalsMutex;  // never held while decoding
    std::vector<std::shared_ptr<const detail::Cue>> _arrivals;
    std::vector<std::unique_ptr<Channel>> _channels;
    std::atomic<bool> _isPaused = false;
};
