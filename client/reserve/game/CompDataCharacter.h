#pragma once

#include "client/data/player/dragons/DataCharacter.h"
#include "engine/Component.h"

/// Holds the dragon of a screen for the views around it.
class CompDataCharacter : public Component {
public:
    Ref<const DataCharacter> dataCharacter;

    FIELDS(CompDataCharacter);
};
