#pragma once

#include "client/DOduradira/Start/JGameStarterStepBase.h"

/// Does nothing, and finishes at once.
class StepOfNoTime : public JGameStarterStepBase {
    Routine CR_Do_Step() override;
    FIELDS(StepOfNoTime);
};

/// Does nothing, and finishes a frame later.
class StepOfOneFrame : public JGameStarterStepBase {
protected:
    Routine CR_Do_Step() override;
    FIELDS(StepOfOneFrame);
};
