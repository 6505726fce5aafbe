#pragma once

#include "engine/Component.h"

/// A paw that drags a dragon onto its twin, again and again, to show how it is done.
class MergeHint : public Component {
public:
    void OnEnable() override { _passed = 0; }
    void OnLateFrame() override;

private:
    Ref<GameObject> paw;
    bool isForLastGrade = false;  // or else for all others
    float _passed = 0;            // seconds of the present drag

    FIELDS(MergeHint, paw, isForLastGrade);
};
