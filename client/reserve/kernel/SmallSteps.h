#pragma once

#include "client/DOduradira/Start/JGameStarterStepBase.h"

/// On a device it waits for OrlixCommuCallback, so a list may name it only when somebody calls that.
class JGameStarterStep_Orlix_GetCountry : public JGameStarterStepBase {
public:
    void OrlixCommuCallback(std::string_view countryCode);

private:
    Routine CR_Do_Step() override;
    FIELDS(JGameStarterStep_Orlix_GetCountry);
};
