#pragma once

#include "engine/Component.h"

/// No widget reacts while it runs.
class JDisallowUIInput : public Component {
public:
    void OnEnable() override;
    void OnDisable() override;

private:
    std::string _label;

    FIELDS(JDisallowUIInput);
};
