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

/// For wires: `onOpen -> PlaySound 1400`.
class JAudioEventListener : public Component {
public:
    /// Nothing for 0 or less.
    void PlaySound(int32_t soundId);

    FIELDS(JAudioEventListener);
    ACTIONS(JAudioEventListener, PlaySound);
};

/// Sounds whenever it is enabled.
class JAudioPlayer : public Component {
public:
    int32_t soundId = 1400;

    void OnEnable() override;

    FIELDS(JAudioPlayer, soundId);
};

/// A tap opens an address of the configuration table in the browser.
class JOpenUrlButton : public Component {
public:
    std::string urlConfigId;

    void OnPointerClick(const Pointer&) override;

    FIELDS(JOpenUrlButton, urlConfigId);
};
