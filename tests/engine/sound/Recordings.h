#pragma once

#include <cstdint>
#include <string>
#include <vector>

#include "engine/sound/Mixer.h"

/// A WAV file; with two channels the values are left and right in turn.
std::string Wav(const std::vector<float>& values, int32_t rate = Mixer::kRate, int16_t channels = 1);

/// A clip that stays at one level, so that what is heard of it is its volume.
SoundClip Steady(float level, double seconds);

/// What the mixer gives in the next seconds, asked for in small pieces as by a device.
std::vector<StereoSample> Hear(Mixer& mixer, double seconds);
