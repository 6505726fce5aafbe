#pragma once

#include "engine/Figure.h"
#include "engine/Widgets.h"

/// A dragon bites until its foe falls, and takes the gold.
class Duel : public Component {
public:
    void OnEnable() override { StartRoutine(CR_Fight()); }

    Ref<Figure> hero, foe;
    Ref<Gauge> life, gold;
    FIELDS(Duel, hero, foe, life, gold);

private:
    Routine CR_Fight();
};
