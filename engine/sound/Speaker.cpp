/*
 * Lets the audio device pull its sound from a Mixer: Fill runs on the device's thread and renders
 * straight into its buffer. The mixer is made before the device opens and, as the destructor
 * closes the device first, outlives the last call of Fill.
 */
#include "engine/sound/Speaker.h"

#include <SDL.h>
#include <fmt/core.h>

#include "engine/base/Log.h"
#include "engine/sound/Mixer.h"

namespace {

constexpr uint16_t kSamplesAtOnce = 1024;  // 23 ms

/// On the device's own thread.
void Fill(void* mixer, uint8_t* buffer, int size) {
    // SDL gives the size in bytes; at 8 for a sample, 1024 samples are 8192.
    static_cast<Mixer*>(mixer)->Render({reinterpret_cast<StereoSample*>(buffer), size / sizeof(StereoSample)});
}

/// SDL converts for a device that wants another format.
SDL_AudioDeviceID OpenDevice(Mixer& mixer) {
    const SDL_AudioSpec format{.freq = Mixer::kRate,
                               .format = AUDIO_F32SYS,
                               .channels = 2,
                               .samples = kSamplesAtOnce,
                               .callback = Fill,
                               .userdata = &mixer};
    return SDL_OpenAudioDevice(nullptr, false, &format, nullptr, 0);
}

}  // namespace

Speaker::Speaker() : _mixer(std::make_unique<Mixer>()), _hasDriver(SDL_InitSubSystem(SDL_INIT_AUDIO) == 0) {
    if (_hasDriver) _device = OpenDevice(*_mixer);
    if (HasDevice()) {
        // SDL opens a device paused; Fill is not called before this.
        SDL_PauseAudioDevice(_device, false);
    } else {
        Log::Info(fmt::format("[Sound] No audio device: {}", SDL_GetError()));
        _mixer = nullptr;
    }
}

Speaker::~Speaker() {
    if (HasDevice()) SDL_CloseAudioDevice(_device);
    if (_hasDriver) SDL_QuitSubSystem(SDL_INIT_AUDIO);
}
