#pragma once

#include "engine/Component.h"

/// Gives its object's camera a part of the screen that is no higher than 16:9, with bars above and below.
class CameraLetterBox : public Component {
public:
    void Set();

    FIELDS(CameraLetterBox);
    ACTIONS(CameraLetterBox, Set);
};
