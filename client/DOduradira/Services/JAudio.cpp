#include "client/DOduradira/Services/JAudio.h"

#include <algorithm>

#include "client/DOduradira/JTableManager.h"
#include "client/DOduradira/Services/JResources.h"
#include "client/data/tables/system/SubTable_Sound.h"
#include "client/game/settings/UserSettings.h"
#include "engine/layout/WindowEvents.h"
#include "engine/sound/SoundSource.h"
#include "engine/widgets/Button.h"

COMPONENT(JAudio);

namespace {

constexpr float kStopFade = 0.3f, kChangeFade = 0.5f;  // seconds

const SubTableItem_Sound* FindSound(int32_t id, eSoundType type) {
    const auto* sounds = FindTable<SubTable_Sound>();
    const SubTableItem_Sound* row = sounds ? sounds->Get_Item(id) : nullptr;
    return row && row->type == type ? row : nullptr;
}

void Play(SoundSource& source, SoundClip clip, float volume, bool loop, float pitch = 1) {
    source.clip = std::move(clip);
    source.pitch = pitch;
    source.volume = volume;
    source.loop = loop;
    source.Play();
}

}  // namespace

JAudio::Sound::Sound(const SubTableItem_Sound& row)
    : id(row.id), file(row.FullFileName()), volume(row.volume * 0.01f) {}

void JAudio::OnCreated() {
    _bgmSource = AddSource("BGMSource");
    _bgmSource->loop = true;
    for (int32_t i = 0; i < DEFAULT_SFX_COUNT; ++i) _effectSources.push_back(AddSource("EffectSource"));
    AudioSetting();  // stores the default where there is none
    WindowEvents::OnClose().Add(this, [this] { PlaySFX(SoundId::close_window); });
    WindowEvents::OnOpen().Add(this, [this] {
        StopSFX(SoundId::close_window);  // that of the one whose place it takes
        PlaySFX(SoundId::open_window);
    });
}

Ref<SoundSource> JAudio::AddSource(std::string name) {
    return GameObject::Create(std::move(name), Object())->AddComponent<SoundSource>();
}

const JAudioSetting& JAudio::AudioSetting() { return UserSettings::audioSetting.Value(); }

void JAudio::Apply_JAudioSetting(JAudioSetting setting) {
    UserSettings::audioSetting.SetValue(setting);
    if (!setting.master_BGM_On) {
        _changingMusic.Stop();  // which would fade it up again
        StopBGM();
    } else if (_lastPlayBgm) {
        PlayMusic(*_lastPlayBgm);
    }
}

void JAudio::Stop() {
    StopBGM();
    for (const Ref<SoundSource>& source : _effectSources) source->Stop();
}

// Music

void JAudio::PlayBGM(int32_t soundID) {
    const SubTableItem_Sound* row = FindSound(soundID, eSoundType::Bgm);
    if (!row || (_lastPlayBgm && _lastPlayBgm->id == soundID)) return;
    PlayMusic(_lastPlayBgm.emplace(*row));
}

void JAudio::StopBGM() { StartRoutine(CR_FadeMusic(kStopFade, 0)); }

void JAudio::PlayMusic(const Sound& sound) {
    if (!AudioSetting().master_BGM_On) return;
    const SoundClip clip = JResources::LoadAsset<SoundClip>(sound.file);
    if (!clip) return;
    _changingMusic.Stop();
    const float volume = sound.volume * AudioSetting().master_BGM_Volume;
    if (_bgmSource->IsPlaying())
        _changingMusic = StartRoutine(CR_ChangeMusic(clip, volume));
    else
        Play(*_bgmSource, clip, volume, true);
}

Routine JAudio::CR_ChangeMusic(SoundClip clip, float volume) {
    co_await CR_FadeMusic(kChangeFade, 0);
    Play(*_bgmSource, clip, 0, true);
    co_await CR_FadeMusic(kChangeFade, volume);
}

Routine JAudio::CR_FadeMusic(float duration, float volume) {
    const float start = _bgmSource->volume;
    for (float elapsed = 0; elapsed < duration;) {
        elapsed += Time::Delta();
        _bgmSource->volume = start + (volume - start) * std::min(1.f, elapsed / duration);
        co_await NextFrame();
    }
}

// Effects

void JAudio::OnEnable() { Listen(Button::OnAnySounds(), &JAudio::OnButtonSounds); }

void JAudio::OnButtonSounds() { PlaySFX(SoundId::tap); }

void JAudio::PlaySFX(int32_t soundID, float delay, bool loop, float pitch) {
    const SubTableItem_Sound* row = FindSound(soundID, eSoundType::Sfx);
    if (!row) return;
    Sound sound(*row);
    sound.pitch = pitch;
    if (IsRunning()) StartRoutine(CR_PlayEffect(std::move(sound), row->delay + delay, loop));
}

void JAudio::PlaySFX(std::string_view soundName) {
    const auto* sounds = FindTable<SubTable_Sound>();
    const SubTableItem_Sound* row = sounds ? sounds->FindByFileName(soundName) : nullptr;
    if (row && row->type == eSoundType::Sfx) PlayEffect(Sound(*row), false);
}

void JAudio::StopSFX(int32_t soundID) {
    const SubTableItem_Sound* row = FindSound(soundID, eSoundType::Sfx);
    if (!row) return;
    const std::string file = row->FullFileName();
    for (const Ref<SoundSource>& source : _effectSources) {
        if (source->clip.Name() == file) source->Stop();
    }
}

Routine JAudio::CR_PlayEffect(Sound sound, float delay, bool loop) {
    if (delay > 0) co_await Seconds(delay);
    PlayEffect(sound, loop);
}

void JAudio::PlayEffect(const Sound& sound, bool loop) {
    if (MuteSFX || !AudioSetting().master_Effect_On) return;
    if (const SoundClip clip = JResources::LoadAsset<SoundClip>(sound.file)) {
        Play(*FreeEffectSource(), clip, sound.volume * AudioSetting().master_Effect_Volume, loop, sound.pitch);
    }
}

Ref<SoundSource> JAudio::FreeEffectSource() {
    const auto free = std::ranges::find_if_not(_effectSources, [](const auto& source) { return source->IsPlaying(); });
    return free != _effectSources.end() ? *free : _effectSources.emplace_back(AddSource("EffectSource"));
}
