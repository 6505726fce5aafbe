/*
 * Handles the two answers to a terms panel: Need_Agree only shows a toast, while Did_Agree undoes
 * the panel's input state, stores the consent and ends the step.
 */
#include "client/reserve/kernel/JGameStarterStep_Agreement.h"

#include "client/DOduradira/Services/JTouchInput.h"
#include "client/DOduradira/SharedWithServer/Define/StringId/system.h"
#include "client/ui/framework/Screen.h"
#include "engine/device/Preferences.h"

COMPONENT(JGameStarterStep_Agreement);
COMPONENT(GeneralConditionsWindow);

void JGameStarterStep_Agreement::Need_Agree() {
    Toast(Text(StringId::Str_System_FailGeneralConditionsNotAgree), ToastLook::Fail);
}

void JGameStarterStep_Agreement::Did_Agree() {
    JTouchInput::Instance()->Remove_ForceAllowUIInputLabel("JGameStarterStep_Agreement");
    if (wasPopWaitingShow) JPop::Instance()->PopWaiting();
    Preferences::SetInt("GeneralConditionsAgreementNew", 1);
    Preferences::SetInt("GeneralConditionsAgreement", 1);
    // Written out before the step ends, so the consent is stored before what follows.
    Preferences::Save();
    if (agreementGo) Destroy(agreementGo);
    Info("   약관 동의");
    End_Step();
}
