#pragma once

#include "engine/Component.h"

/// Lets the player pick up his dragons. The controller's object has one.
class CompBattleDrag : public Component {
public:
    void Clear_Selected();

    FIELDS(CompBattleDrag);
};
