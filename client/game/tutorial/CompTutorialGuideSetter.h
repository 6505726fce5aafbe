#pragma once

#include "engine/Component.h"

/// On a widget that a lesson may point at.
class CompTutorialGuideSetter : public Component {
public:
    std::string tutorialKey;  // empty: none does

    FIELDS(CompTutorialGuideSetter, tutorialKey);
};
