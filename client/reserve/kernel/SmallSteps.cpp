#include "client/reserve/kernel/SmallSteps.h"

#include "client/DOduradira/DOduradiraConfig.h"
#include "client/DOduradira/Start/SmallSteps.h"
#include "client/platform/publisher/JMarketPlatform.h"

COMPONENT(JGameStarterStep_Orlix_GetCountry);

Routine JGameStarterStep_Orlix_GetCountry::CR_Do_Step() {
    if (DOduradiraConfig::isEditor()) End_Step();
    co_return;
}

void JGameStarterStep_Orlix_GetCountry::OrlixCommuCallback(std::string_view countryCode) {
    JMarketPlatform::SetCountryCode(countryCode);
    End_Step();
}

// Those that only hold a place in the lists

class JGameStarterStep_DOduradiraXmlInit2 : public StepOfOneFrame {
    FIELDS(JGameStarterStep_DOduradiraXmlInit2);
};
class JGameStarterStep_CountrySelectionForTester : public StepOfOneFrame {
    FIELDS(JGameStarterStep_CountrySelectionForTester);
};
class JGameStarterStep_JResources : public StepOfNoTime {
    FIELDS(JGameStarterStep_JResources);
};

COMPONENT(JGameStarterStep_DOduradiraXmlInit2);
COMPONENT(JGameStarterStep_CountrySelectionForTester);
COMPONENT(JGameStarterStep_JResources);
