/*
 * Offers a field and a camera for one code and returns the text to whoever opened the popup. The
 * opener calls SetCodeType for the right look and sets onClick. OK does not close the popup; that
 * is left to the receiver.
 */
#pragma once

#include "client/DOduradira/SharedWithServer/Define/JPopupEnum.h"
#include "client/ui/framework/CompGUIPop.h"

class CompGUIStateGroup;
class InputField;

/// Asks for a code, typed or read by the camera. Codes are in capitals.
class PopQRCode : public CompGUIPop {
public:
    static constexpr JPopupEnum kPopup = JPopupEnum::QRCode;
    enum Type : int32_t { kCoupon, kCardPack };

    Callback<std::string> onClick;

    void SetCodeType(int32_t type);

    void OnAwake() override;
    void OnEnable() override;
    void OnDisable() override;

private:
    static Ref<GameObject> CameraScreen();
    static bool CloseCamera();
    void OnInputChanged(const std::string& text);
    void OnClickQRCode();
    // The text goes out unchecked, even when empty, so the receiver has to judge it.
    void OnClickOK() { onClick(Code()); }
    void OnClickCardPackStore();
    void OnClickCommunity();
    void OnClickRate();
    std::string Code() const;

    Ref<InputField> inputField;
    Ref<Button> btnQRCode, btnCadePack, btnOK, btnCancle, btnRate;
    Ref<CompGUIStateGroup> stateGroup;

    FIELDS(PopQRCode, inputField, btnQRCode, btnCadePack, btnOK, btnCancle, btnRate, stateGroup);
    ACTIONS(PopQRCode, OnClickRate);
};
