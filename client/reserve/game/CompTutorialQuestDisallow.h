#pragma once

#include "engine/Component.h"

/// Marks what a lesson's task does not allow.
class CompTutorialQuestDisallow : public Component {
    FIELDS(CompTutorialQuestDisallow);
};
