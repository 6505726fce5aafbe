#pragma once

#include "engine/objects/Component.h"
#include "engine/sound/Voice.h"

/// Plays a clip in real time, whatever the game's speed, and stops when it no longer runs. Volume, pitch and loop may
/// be changed while it plays; another clip counts from the next Play.
class SoundSource : public Component {
public:
    SoundClip clip;
    float volume = 1;  // 0 to 1
    float pitch = 1;   // 2 is an octave higher and takes half as long
    bool loop = false;

    /// From the beginning. Nothing plays without a clip, or while this doesn't run.
    void Play();
    void Stop() { _voice.Stop(); }
    /// From Play until the clip is over: also at volume 0, in the background, and without a speaker.
    bool IsPlaying() const;

    void OnLateFrame() override;
    void OnDisable() override { Stop(); }

private:
    Voice _voice;

    FIELDS(SoundSource, clip, volume, pitch, loop);
};
