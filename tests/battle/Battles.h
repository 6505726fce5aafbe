#pragma once

#include "client/battle/control/CompBattleController.h"

/// Begins no stage, and ends none.
class BattleWithoutStages : public CompBattleController {
public:
    void Start_Stage() override {}
    Routine CR_StageSuccess() override { co_return; }
    Routine CR_StageFail() override { co_return; }

    FIELDS(BattleWithoutStages);
};

/// Plays the campaign's first one, to which nobody comes by himself.
class BattleOfOneStage : public BattleWithoutStages {
public:
    void Start_Stage() override;

    FIELDS(BattleOfOneStage);
};
