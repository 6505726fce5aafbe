#pragma once

#include "client/DOduradira/SharedWithServer/Define/JPopupEnum.h"
#include "client/ui/framework/Screen.h"

/// Asks for a name or a line of text, and refuses what others should not read. It stays open until its caller closes
/// it, since the server may refuse the text too.
class PopNameModifier : public CompGUIPop {
public:
    static constexpr JPopupEnum kPopup = JPopupEnum::PopNameModifier;
    struct Wanted {
        std::string title, description, confirm;
        std::string text;     // that it begins with
        int32_t maxByte = 0;  // in UTF-8
        bool allowsMarkup = false, allowsSigns = false;
        bool allowsBannedWords = false;
    };

    void Show(Wanted wanted, Callback<std::string> onConfirm);

    void Open() override;
    void OnStart() override;
    void OnDisable() override;

private:
    /// Shortens what is too long.
    void OnTyped(const std::string& text);
    void OnClickConfirm();
    /// Empty when there is none; else the field has been changed as the fault asks.
    std::string FaultOf(const std::string& text);

    Ref<InputField> mainInputField;
    Ref<Label> inputLengthText, inputLimmitLengthText, textHeaderTitle, textDescTitle;
    Ref<Button> confirmDeckNameButton;
    Wanted _wanted;
    Callback<std::string> _requestChangeName;

    FIELDS(PopNameModifier, mainInputField, inputLengthText, inputLimmitLengthText, confirmDeckNameButton,
           textHeaderTitle, textDescTitle);
};
