/*
 * Keeps the pause tags and decides what enabling does. The clocks go back to 0 and the tags are
 * dropped even when dontStopOnEnable lets a play go on.
 */
#include "client/game/motion/JPlayableMono.h"

#include <algorithm>

COMPONENT(JPlayableMono);
COMPONENT(JPlayUpdateMono);

void JPlayableMono::AddPauseTag(std::string_view tag) { _pauseTagList.emplace_back(tag); }

void JPlayableMono::RemovePauseTag(std::string_view tag) {
    if (const auto held = std::ranges::find(_pauseTagList, tag); held != _pauseTagList.end()) _pauseTagList.erase(held);
}

void JPlayableMono::OnEnable() {
    _currentTime = _currentUnscaledTime = 0;
    ClearPauseTag();
    // Comes before the start below, so that a play left over is ended first.
    if (_isPlaying && !dontStopOnEnable) Stop();
    if (playOnEnable && !dontUsePlayOnEnable) Play();
}
