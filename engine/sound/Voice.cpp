/*
 * Runs the clock that tells whether a clip still plays, and passes the settings on to the Cue that
 * it shares with the mixer.
 */
#include "engine/sound/Voice.h"

#include <cmath>

#include "engine/sound/Mixer.h"

namespace {

/// Unlike std::clamp it also mends what is not a number.
float Within(float value, float least, float most) { return std::fmin(std::fmax(value, least), most); }

}  // namespace

void Voice::Play(const SoundClip& clip, SoundSettings settings, double now) {
    Stop();
    _length = clip.Length();
    _position = 0;
    Mixer* mixer = Mixer::Current();
    if (mixer && clip) _cue = std::make_shared<detail::Cue>(clip);
    Take(settings, now);
    if (_cue) mixer->Add(_cue);
}

void Voice::Change(SoundSettings settings, double now) {
    if (!IsPlaying(now)) return;
    // Folds the finished rounds of a loop away, by the old pitch and so before Take: 25 seconds
    // into a clip of 10 become 5. Otherwise a loop that is switched off would end at once, not at
    // the end of its round.
    _position = std::fmod(PositionAt(now), _length);
    Take(settings, now);
}

void Voice::Stop() {
    if (_cue) _cue->isStopped = true;
    _cue = nullptr;
    _length = 0;
}

bool Voice::IsPlaying(double now) const { return _length > 0 && (_settings.loop || PositionAt(now) < _length); }

void Voice::Take(SoundSettings settings, double now) {
    _settings = {Within(settings.volume, 0, 1), Within(settings.pitch, 1 / 16.f, 16), settings.loop};
    _changed = now;
    if (!_cue) return;
    _cue->volume = _settings.volume;
    _cue->pitch = _settings.pitch;
    _cue->loop = _settings.loop;
}
