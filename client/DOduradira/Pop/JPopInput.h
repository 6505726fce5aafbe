#pragma once

#include "client/DOduradira/Pop/JPopModal.h"

class JPopInputItem;

/// Asks for one line of text.
class JPopInput : public JPopModal {
public:
    struct Request {
        std::string title, message;
        std::string confirmButtonText;  // without one: "OK"
        std::string hint;               // in the empty field
        Callback<std::string> onConfirm;
        Callback<> onClose;
        bool blockRaycasts = false;    // the input locks of others hold for this popup, too
        bool hideCloseButton = false;  // and the back key does nothing
    };

    /// A request that is shown goes at once, and is told that it was closed.
    void Show(Request request);
    void Close() override { Dismiss(); }
    void CloseByCancel();

    void FromGui_Close() { Answer(_request.onClose); }
    void FromGui_ConfirmButton() { Answer({this, &JPopInput::HandOverText}); }

private:
    Ref<JPopItem> BuiltInView() const override;
    void HandOverText();

    Ref<JPopInputItem> jPopInputItem;
    Request _request;

    FIELDS(JPopInput, jPopInputItem);
    ACTIONS(JPopInput, FromGui_Close, FromGui_ConfirmButton);
};
