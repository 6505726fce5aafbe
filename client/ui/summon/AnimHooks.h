#pragma once

#include "engine/Component.h"

/// Beside an animator of the summon: tells the ends of its clips to the card or the window on another object.
class AnimHooks : public Component {
public:
    void OnSummonAnimFinished();
    void OnResetAnimFinished();

private:
    Ref<GameObject> parentObj;

    FIELDS(AnimHooks, parentObj);
    ACTIONS(AnimHooks, OnSummonAnimFinished, OnResetAnimFinished);
};
