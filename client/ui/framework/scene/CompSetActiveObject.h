/*
 * Offers a fixed list of objects two actions without parameters, one to show and one to hide, both
 * going through SetAll.
 */
#pragma once

#include "engine/objects/Component.h"

/// Shows or hides a fixed set of objects.
class CompSetActiveObject : public Component {
public:
    std::vector<Ref<GameObject>> i_SetActiveTarget_GoArray;

    void Active_TargetArray() { SetAll(true); }
    void Deactive_TargetArray() { SetAll(false); }

private:
    void SetAll(bool isActive) const;

    FIELDS(CompSetActiveObject, i_SetActiveTarget_GoArray);
    ACTIONS(CompSetActiveObject, Active_TargetArray, Deactive_TargetArray);
};
