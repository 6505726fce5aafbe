#pragma once

#include <memory>

#include "engine/sound/SoundClip.h"

namespace detail {
struct Cue;
}

/// How a clip is played. What lies outside the ranges counts as their nearest end.
struct SoundSettings {
    float volume = 1;  // 0 to 1
    float pitch = 1;   // 2 is an octave higher and takes half as long; 1/16 to 16
    bool loop = false;
};

/// Plays one clip at a time. Whether it still plays follows from its clock alone, so the answer is the same with and
/// without a Mixer, and at any volume. It falls silent when it is destroyed.
class Voice {
public:
    Voice() = default;
    Voice(const Voice&) = delete;
    Voice& operator=(const Voice&) = delete;
    ~Voice() { Stop(); }

    /// From its beginning, in place of the one before.
    void Play(const SoundClip& clip, SoundSettings settings, double now);
    /// From now on. What has ended stays so.
    void Change(SoundSettings settings, double now);
    void Stop();
    bool IsPlaying(double now) const;

private:
    double PositionAt(double now) const { return _position + (now - _changed) * _settings.pitch; }
    void Take(SoundSettings settings, double now);

    SoundSettings _settings;
    double _length = 0;    // 0 when it is stopped
    double _position = 0;  // the second of the clip at which it was when it was last changed
    double _changed = 0;
    std::shared_ptr<detail::Cue> _cue;  // none without a Mixer
};
