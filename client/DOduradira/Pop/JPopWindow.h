#pragma once

#include "client/DOduradira/Pop/JPopModal.h"

class JPopWindowItem;

/// The message window. There is one at a time, and a callback runs when it is gone, so it may open the next.
class JPopWindow : public JPopModal {
public:
    struct Request {
        std::string title;  // without one: "Notice"
        std::string message;
        std::string confirmButtonText;  // without one: "OK"
        Callback<> onConfirm;
        std::string subButtonText;  // either of these two brings the second button; without a text it says "Cancel"
        Callback<> onSub;
        bool showCloseButton = false;
        Callback<> onClose;
        std::string subIcon, subText;  // a line below the message
        bool isForGood = false;        // what is lost by a yes has another colour; not in a view of the caller's

        float lifeTime = 0;                  // real seconds after which it answers itself; 0: never
        bool defaultIsConfirmButton = true;  // else it then answers as the back key would

        bool canNotCloseWithOtherPopWindow = false;  // later requests that have a callback are dropped
        bool runsReplacedConfirm = false;            // the window that this one replaces counts as confirmed
        bool overPopLoading = false;
        std::string label;        // by which its caller finds it
        bool blockInput = false;  // the input locks of others hold for this window, too
        bool useBackButtonToClose = true;
        Ref<JPopWindowItem> customItem;  // in place of the built-in view; the window destroys it
    };

    /// A window that is shown goes at once, and none of its callbacks runs.
    void Show(Request request);
    void Close() override;
    void CloseLabel(std::string_view label);
    bool IsShowLabel(std::string_view label) const { return IsShow() && _request.label == label; }
    /// The back key: the close button if there is one, else the second button, else the only one.
    void CloseByCancel();
    void CloseWithDefaultButton();

    void FromGui_Close() { Press(_request.onClose); }
    void FromGui_ConfirmButton() { Press(_request.onConfirm); }
    void FromGui_SubButton() { Press(_request.onSub); }

    void OnAwake() override;

private:
    Ref<JPopItem> BuiltInView() const override;
    void Wire(JPopWindowItem& view);
    void Fill(JPopWindowItem& view) const;
    void Press(const Callback<>& action);
    const Callback<>& CancelAction() const;
    Routine CR_Calc_RemainLifeTime();

    JCamera::JUICameraType overPopLoadingCameraType = JCamera::JUICameraType::UITop;
    Ref<JPopWindowItem> jPopWindowItem;

    Request _request;
    Ref<JPopWindowItem> _item;  // the view in use
    bool _hasSubButton = false;

    FIELDS(JPopWindow, overPopLoadingCameraType, jPopWindowItem);
};
