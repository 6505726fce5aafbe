#pragma once

#include "client/battle/field/CompDraggable.h"
#include "engine/Component.h"

/// Drags whatever is a CompDraggable with the first finger, in scenes without the battle's own rules for that.
class CompDrag : public Component {
public:
    static Ref<CompDrag> Instance();

    void OnAwake() override;
    void OnFrame() override;

private:
    void Take(Ref<CompDraggable> draggable, Vector3 place);

    Ref<CompDraggable> currentCompDraggable;
    Vector3 _fromFinger;  // where it is held

    FIELDS(CompDrag);
};
