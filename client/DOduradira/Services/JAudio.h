#pragma once

#include "client/DOduradira/JCoreSingleton.h"
#include "client/DOduradira/Services/JAudioSetting.h"
#include "client/DOduradira/Services/SoundId.h"

class SoundClip;
class SoundSource;
struct SubTableItem_Sound;

/// Plays music and effects by their id in the sound table: `PlaySFX(SoundId::merge)`. What has no row, a row of the
/// other kind or no file is passed over in silence. Delays and fades take game time. Every button clicks, unless it
/// says `hasSound = false`.
class JAudio : public JCoreSingleton<JAudio> {
public:
    static constexpr int32_t DEFAULT_SFX_COUNT = 10;

    /// The one in force. A screen edits a copy, and applies that.
    static const JAudioSetting& AudioSetting();
    /// Stores it, and begins the last music again or silences it. Effects that are playing keep their volume.
    void Apply_JAudioSetting(JAudioSetting setting = AudioSetting());

    /// Fades over from the music before it. Does nothing for the one that was asked for last, even after StopBGM.
    void PlayBGM(int32_t soundID);
    /// Fades it to silence, in which it plays on.
    void StopBGM();

    /// After this delay and that of its row. A pitch of 2 is an octave higher.
    void PlaySFX(int32_t soundID, float delay = 0, bool loop = false, float pitch = 1);
    /// At once, by its file: "1400.wav".
    void PlaySFX(std::string_view soundName);
    void StopSFX(int32_t soundID);

    /// The music and all effects.
    void Stop();

    bool MuteSFX = false;  // no effect begins

    void OnEnable() override;

private:
    /// What is needed of a row, which may go with its table meanwhile.
    struct Sound {
        explicit Sound(const SubTableItem_Sound& row);

        int32_t id;
        std::string file;
        float volume;  // 0 to 1
        float pitch = 1;
    };

    void OnCreated() override;
    Ref<SoundSource> AddSource(std::string name);
    Ref<SoundSource> FreeEffectSource();
    void OnButtonSounds();
    Routine CR_PlayEffect(Sound sound, float delay, bool loop);
    void PlayEffect(const Sound& sound, bool loop);
    void PlayMusic(const Sound& sound);
    Routine CR_ChangeMusic(SoundClip clip, float volume);
    Routine CR_FadeMusic(float duration, float volume);

    Ref<SoundSource> _bgmSource;
    std::vector<Ref<SoundSource>> _effectSources;
    RoutineHandle _changingMusic;
    std::optional<Sound> _lastPlayBgm;

    FIELDS(JAudio);
};
