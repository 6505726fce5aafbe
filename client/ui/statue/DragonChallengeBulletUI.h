#pragma once

#include "engine/Component.h"

class QVAnimationUI;

/// The shot on its way to the statue.
class DragonChallengeBulletUI : public Component {
public:
    /// Between two places in its layer. It goes when it has burst.
    void Launch(Vector2 start, Vector2 target, std::string_view bulletAniName, bool isClear, bool isCash,
                Callback<> onArrive);

private:
    Routine CR_Fly(Vector2 start, Vector2 target, std::string arrival, Callback<> onArrive);

    float speed = 1800;  // units a second
    Ref<QVAnimationUI> graphic;

    FIELDS(DragonChallengeBulletUI, speed, graphic);
};
