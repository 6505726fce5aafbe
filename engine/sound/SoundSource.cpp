/*
 * Hands the component's fields and the real time to its voice, on Play and again at each
 * OnLateFrame, so that changes are heard.
 */
#include "engine/sound/SoundSource.h"

#include "engine/objects/ComponentClass.h"
#include "engine/objects/Time.h"

COMPONENT(SoundSource, 1000);  // after those who change its fields

void SoundSource::Play() {
    if (IsRunning()) _voice.Play(clip, {volume, pitch, loop}, Time::Real());
}

bool SoundSource::IsPlaying() const { return _voice.IsPlaying(Time::Real()); }

void SoundSource::OnLateFrame() { _voice.Change({volume, pitch, loop}, Time::Real()); }
