#include "engine/sound/Mixer.h"

#include <algorithm>
#include <array>
#include <cmath>
#include <stdexcept>

namespace {

constexpr float kGainStep = 1 / 256.f;  // a sample: from full to silent in 6 ms, since a jump would click
constexpr float kKnee = 0.8f;

Mixer* current = nullptr;

/// A share of the way from b to c, on the Catmull-Rom curve through all four.
float Interpolate(float a, float b, float c, float d, float share) {
    return b + 0.5f * share * (c - a + share * (2 * a - 5 * b + 4 * c - d + share * (3 * (b - c) + d - a)));
}

/// Rounds off what is louder than the knee, so that a crowd of effects never reaches beyond 1.
float Limit(float value) {
    const float excess = std::abs(value) - kKnee;
    return excess <= 0 ? value : std::copysign(kKnee + (1 - kKnee) * std::tanh(excess / (1 - kKnee)), value);
}

}  // namespace

/// One cue on its way through its clip.
class Mixer::Channel {
public:
    Channel(std::shared_ptr<const detail::Cue> cue, std::unique_ptr<detail::SoundReader> reader, bool isPaused)
        : _cue(std::move(cue)), _reader(std::move(reader)), _gain(WantedGain(isPaused)) {
        for (size_t i = 1; i < _window.size(); ++i) Advance();
    }

    bool HasEnded() const { return _samplesBeyondEnd >= _window.size() - 1 || (_cue->isStopped && _gain == 0); }

    void AddTo(std::span<StereoSample> output, bool isPaused) {
        if (isPaused && _gain == 0 && _cue->loop) return;
        const float wantedGain = WantedGain(isPaused);
        const double step = double(_cue->pitch) * _reader->Rate() / kRate;
        const auto& [a, b, c, d] = _window;
        for (StereoSample& sample : output) {
            _gain = std::clamp(wantedGain, _gain - kGainStep, _gain + kGainStep);
            sample.left += _gain * Interpolate(a.left, b.left, c.left, d.left, float(_share));
            sample.right += _gain * Interpolate(a.right, b.right, c.right, d.right, float(_share));
            for (_share += step; _share >= 1; --_share) Advance();
        }
    }

private:
    float WantedGain(bool isPaused) const { return isPaused || _cue->isStopped ? 0 : _cue->volume.load(); }

    void Advance() {
        if (_unplayed.empty() && _samplesBeyondEnd == 0) Decode();
        StereoSample next;
        if (_unplayed.empty()) {
            ++_samplesBeyondEnd;
        } else {
            next = _unplayed.front();
            _unplayed = _unplayed.subspan(1);
        }
        _window = {_window[1], _window[2], _window[3], next};
    }

    void Decode() {
        size_t count = _reader->Read(_decoded);
        if (count == 0 && _cue->loop) {
            _reader->Rewind();
            count = _reader->Read(_decoded);
        }
        _unplayed = std::span(_decoded).first(count);
    }

    std::shared_ptr<const detail::Cue> _cue;
    std::unique_ptr<detail::SoundReader> _reader;
    float _gain;

    std::array<StereoSample, 512> _decoded;
    std::span<const StereoSample> _unplayed;
    size_t _samplesBeyondEnd = 0;

    std::array<StereoSample, 4> _window;
    double _share = 0;  // of the way from the window's second sample to its third
};

Mixer::Mixer() {
    if (current) throw std::logic_error("there is a Mixer already");
    current = this;
}

Mixer::~Mixer() { current = nullptr; }

Mixer* Mixer::Current() { return current; }

void Mixer::Add(std::shared_ptr<const detail::Cue> cue) {
    const std::lock_guard lock(_arrivalsMutex);
    _arrivals.push_back(std::move(cue));
}

void Mixer::Render(std::span<StereoSample> output) {
    AdmitArrivals();
    std::fill(output.begin(), output.end(), StereoSample());
    for (const auto& channel : _channels) channel->AddTo(output, _isPaused);
    std::erase_if(_channels, [](const auto& channel) { return channel->HasEnded(); });
    for (StereoSample& sample : output) sample = {Limit(sample.left), Limit(sample.right)};
}

void Mixer::AdmitArrivals() {
    decltype(_arrivals) cues;
    {
        const std::lock_guard lock(_arrivalsMutex);
        cues.swap(_arrivals);
    }
    for (const auto& cue : cues) {
        if (auto reader = detail::SoundReader::Open(cue->clip.Bytes())) {
            _channels.push_back(std::make_unique<Channel>(cue, std::move(reader), _isPaused));
        }
    }
}
