#pragma once

#include "engine/Component.h"

/// Shows whether a content is open to the player.
class CompGUIViewContentUnlockState : public Component {
public:
    std::string contentId;

    bool IsContentOpen() const;

    FIELDS(CompGUIViewContentUnlockState, contentId);
};
