#pragma once

#include "engine/Component.h"

/// Tells the player that his reward box is full.
class CompRewardBoxManager : public Component {
public:
    /// That of the present scene.
    static Ref<CompRewardBoxManager> Instance();

    void OnAwake() override;
    void OnLateFrame() override;
    FIELDS(CompRewardBoxManager);
};
