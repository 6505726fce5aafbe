#pragma once

#include "client/DOduradira/SharedWithServer/Define/JPopupEnum.h"
#include "client/DOduradira/SharedWithServer/Define/StringId/system.h"
#include "client/ui/framework/Screen.h"

/// Asks whether something shall be done.
class PopAlarm : public CompGUIPop {
public:
    static constexpr JPopupEnum kPopup = JPopupEnum::OkCanclePopup;
    struct Question {
        std::string contentText, caption = Text(StringId::Str_System_PopupTitleNotice);
        bool isForGood = false;  // what cannot be undone has another colour
    };
    using Answer = bool;  // always true: whoever says no closes it

    void Show(const Question& question, Callback<Answer> onComfirm);
    /// Another answer, on the button that else only closes it.
    void OfferInstead(std::string answer, Callback<> onChosen);
    /// Tells something, to which there is only an OK. Null when no popup can open.
    static Ref<PopAlarm> Tell(std::string contentText);

private:
    void OnClickConfirm() { _onComfirm(true); }
    void OnClickClose();

    Ref<Label> caption, content;
    Ref<Button> confirmButton, closeButton;
    Callback<Answer> _onComfirm;
    Callback<> _onOther;

    FIELDS(PopAlarm, caption, content, confirmButton, closeButton);
    ACTIONS(PopAlarm, OnClickConfirm, OnClickClose);
};
