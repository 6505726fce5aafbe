#pragma once

#include "engine/objects/Component.h"

/// For wires: `onOpen -> PlaySound 1400`.
class JAudioEventListener : public Component {
public:
    /// Nothing for 0 or less.
    void PlaySound(int32_t soundId);

    FIELDS(JAudioEventListener);
    ACTIONS(JAudioEventListener, PlaySound);
};

/// A tap opens an address of the configuration table in the browser.
class JOpenUrlButton : public Component {
public:
    std::string urlConfigId;

    void OnPointerClick(const Pointer&) override;

    FIELDS(JOpenUrlButton, urlConfigId);
};
