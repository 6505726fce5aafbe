#pragma once

#include "engine/Component.h"

/// Its object survives changes of scene, until the next reset.
class JDontDestroyOnload : public Component {
public:
    void OnAwake() override;

    FIELDS(JDontDestroyOnload);
};
