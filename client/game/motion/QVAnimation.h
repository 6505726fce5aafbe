#pragma once

#include "engine/Component.h"
#include "engine/motion/Playing.h"

class Animator;

/// Plays the clips of something that stands in the world, in game time and without blending. A clip that the animator
/// lacks is passed over in silence.
class QVAnimation : public Component {
public:
    bool playOnEnable = false;
    std::vector<std::string> beginAnimetion;
    bool beginAnimLooping = false;

    // The listener hears the names of the clips' events. Each gives its last clip, or an empty Playing for none.

    Playing Play(std::string_view animationName, bool loop, Callback<std::string_view> onNotication = {});
    /// One after another; only the last may loop.
    Playing PlayQueue(const std::vector<std::string>& animationNames, bool loop,
                      Callback<std::string_view> onNotication = {});
    Playing Play(Callback<std::string_view> onNotication = {});

    bool IsPlaying(std::string_view animationName) const;

    void OnAwake() override { Init(); }
    void OnEnable() override;

private:
    void Init();
    void OnReceiveAnimEvent(std::string_view written);

    Ref<Animator> animator;  // none: the first at its object or below

    Callback<std::string_view> _onNotication;
    bool _isInitialized = false;

    FIELDS(QVAnimation, animator, playOnEnable, beginAnimetion, beginAnimLooping);
};
