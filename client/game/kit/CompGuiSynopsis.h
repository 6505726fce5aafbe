#pragma once

#include "engine/Component.h"

/// The opening story, cut by cut, for a new player.
class CompGuiSynopsis : public Component {
public:
    /// Ends with the story, or when the player skips it.
    Routine CR_Show();

    FIELDS(CompGuiSynopsis);
};
