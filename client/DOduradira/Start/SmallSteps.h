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

/// On a device it waits for OrlixCommuCallback, so a list may name it only when somebody calls that.
class JGameStarterStep_Orlix_GetCountry : public JGameStarterStepBase {
public:
    void OrlixCommuCallback(std::string_view countryCode);

private:
    Routine CR_Do_Step() override;
    FIELDS(JGameStarterStep_Orlix_GetCountry);
};
