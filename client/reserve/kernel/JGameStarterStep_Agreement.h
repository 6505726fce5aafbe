#pragma once

#include "client/DOduradira/Start/SmallSteps.h"
#include "engine/widgets/Button.h"

/// Shows nothing by itself; its actions are for the buttons of a panel with the terms.
class JGameStarterStep_Agreement : public StepOfOneFrame {
public:
    void Need_Agree();
    void Did_Agree();

    Ref<GameObject> generalConditionsAgreementPrefab;
    Ref<GameObject> agreementGo;     // the panel, while it is shown
    bool wasPopWaitingShow = false;  // before the panel

    FIELDS(JGameStarterStep_Agreement, generalConditionsAgreementPrefab);
    ACTIONS(JGameStarterStep_Agreement, Need_Agree, Did_Agree);
};

/// The buttons of that panel, which its template wires.
class GeneralConditionsWindow : public Component {
public:
    Ref<Button> confirmButton, dimButton, viewButton, orlixTransferButton;

    FIELDS(GeneralConditionsWindow, confirmButton, dimButton, viewButton, orlixTransferButton);
};
