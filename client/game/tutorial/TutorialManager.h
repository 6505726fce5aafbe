#pragma once

#include "client/data/tables/system/SubTable_Tutorial.h"
#include "engine/Component.h"

/// Leads a new player through the game, step by step.
class TutorialManager : public Component {
public:
    using eQuest = eTutorialQuest;

    /// Loads how far the player has come.
    static void Create();
    static void Clear();

    /// That of the running step; None while no tutorial plays.
    static eQuest GetQuest();
    /// The player has done this so many times.
    static void ClearQuest(eQuest quest, int32_t count);

    FIELDS(TutorialManager);
};
