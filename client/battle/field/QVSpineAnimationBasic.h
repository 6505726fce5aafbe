#pragma once

#include "engine/Component.h"
#include "engine/math/Color.h"

/// Plays the states of a QVAnimationStateData on a fighter.
class QVSpineAnimationBasic : public Component {
public:
    void Play(std::string_view stateName, float speed = 1, float blendTime = 0.1f, float normailzeTime = 0);
    /// Its alpha stays.
    void SetColor(Color color);

    FIELDS(QVSpineAnimationBasic);
};
