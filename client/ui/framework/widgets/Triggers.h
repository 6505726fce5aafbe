#pragma once

#include "engine/objects/Component.h"

/// Sounds when its object is tapped, in place of the click of its button.
class JAudioButton : public Component {
public:
    int32_t index = 3000;  // of the sound table

    void Play();

    void OnAwake() override;
    void OnPointerClick(const Pointer&) override { Play(); }

    FIELDS(JAudioButton, index);
};

/// Sounds whenever it is enabled.
class JAudioPlayer : public Component {
public:
    int32_t soundId = 1400;

    void OnEnable() override;

    FIELDS(JAudioPlayer, soundId);
};
