#pragma once

#include "engine/Component.h"

class DataCharacter;

/// Announces a dragon that has just come onto the field.
class CompBattleUIGetDragon : public Component {
public:
    void Set(const DataCharacter& dragon, float seconds);

    FIELDS(CompBattleUIGetDragon);
};
