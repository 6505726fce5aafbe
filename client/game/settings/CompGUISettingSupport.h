/*
 * Handles the support part of the settings: pages to open, and codes for card packs and coupons.
 * _codeType carries the kind of code from OpenCodes to OnClickQRConfirm, since the popup returns
 * only text.
 */
#pragma once

#include "engine/Component.h"

class Button;
class CompGUISetting;
class Label;

/// Terms, help, chances and codes.
class CompGUISettingSupport : public Component {
public:
    // Needed before the terms, policy and inquiry buttons will act; the code buttons work without
    // it.
    void Init(Ref<CompGUISetting> popup) { settingManager = popup; }

    void OnAwake() override;

private:
    void OnClickAgreement();
    void OnClickPolicy();
    void OnClickInquiry();
    void OpenCodes(int32_t type);
    void OnClickQRConfirm(std::string code);
    Routine CR_OpenCardPack(std::string code);
    Routine CR_UseCoupon(std::string code);

    Ref<Label> TXT_Terms, TXT_Policy, TXT_Support, serverTimeText;
    Ref<Button> termsButton, policyButton, supportButton, carPackCodeButton, coupaunCodeButton, openSlotRateButton,
        dragonRateButton;

    Ref<CompGUISetting> settingManager;
    int32_t _codeType = 0;  // of PopQRCode

    FIELDS(CompGUISettingSupport, TXT_Terms, TXT_Policy, TXT_Support, serverTimeText, termsButton, policyButton,
           supportButton, carPackCodeButton, coupaunCodeButton, openSlotRateButton, dragonRateButton);
};
