#pragma once

#include "client/ui/framework/Screen.h"

/// Asks whether something shall be done.
class PopAlarm : public CompGUIPop {
public:
    static constexpr JPopupEnum kPopup = JPopupEnum::OkCanclePopup;
    struct Question {
        std::string contentText, caption = Text(StringId::Str_System_PopupTitleNotice);
    };
    using Answer = bool;  // always true: whoever says no closes it

    void Show(const Question& question, Callback<Answer> onComfirm);
    /// Tells something, to which there is only an OK. Null when no popup can open.
    static Ref<PopAlarm> Tell(std::string contentText);

private:
    void OnClickConfirm() { _onComfirm(true); }
    void OnClickClose() { Close(); }

    Ref<Label> caption, content;
    Callback<Answer> _onComfirm;

    FIELDS(PopAlarm, caption, content);
    ACTIONS(PopAlarm, OnClickConfirm, OnClickClose);
};
