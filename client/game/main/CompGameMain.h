#pragma once

#include "engine/Component.h"

/// The root of the main scene.
class CompGameMain : public Component {
public:
    /// Empty while there is no main scene.
    static Ref<CompGameMain> Instance();

    void OnAwake() override;
    void OnStart() override;

    FIELDS(CompGameMain);
};
