#pragma once

#include <functional>

#include "engine/Component.h"

class Button;
class RawImage;
enum class JPopupEnum;

/// The base of every popup. It arranges itself, unless its template says `: ByHand`. Where it has a veil and isn't part
/// of a screen, it shows what lies behind it blurred.
class CompGUIPop : public Component {
public:
    /// Any popup runs, whoever has opened it. One of the kind `butFor` doesn't count.
    static bool IsActivePop(JPopupEnum butFor = {});
    static void DeactiveLast();
    static void DeactiveAll();

    /// While there are more locks than unlocks, the back key closes no popup.
    static void LockBackButton();
    static void UnlockBackButton();
    static bool IsBlockBackButton();

    /// Once, in its first frame.
    virtual void Open() {}
    /// What its close button does. The back key and JPop go past it: what must always happen belongs into OnDisable.
    virtual void Close();
    /// A day has begun while it is open, and the player's data knows that. What else it shows of a day, it asks for.
    virtual void BeginDay() {}
    /// A stage was won behind it. Gold that it offers, and tables count in seconds, is worth more now.
    virtual void ShowIncome() {}
    bool IsBackKeyEnable() const;
    /// The back key for a popup that lies in a screen: hides it, or destroys it.
    void OnBackButtonClicked();

    JPopupEnum GetPopupEnum() const { return _popupEnum; }
    void SetPoupEnum(JPopupEnum kind) { _popupEnum = kind; }

    Event<> OnClose;  // each time it stops to run

    void OnAwake() override;
    void OnEnable() override;
    void OnStart() override;
    void OnDisable() override;

protected:
    bool ignoreBack = false, destroyOnBack = false;
    Ref<Button> closeBtn;
    float closeEnableDealy = 0.5f;      // seconds after its first frame in which the close button does nothing
    std::function<bool()> termsOnBack;  // if there is one, the back key needs its yes

private:
    void OnCloseButton();
    void ShowBlur();

    JPopupEnum _popupEnum{};
    double _openTime = 0;        // also goes on over a game that stands still
    Ref<RawImage> blurRawImage;  // beside it, so that it stays where it is while the popup grows and shrinks

    FIELDS(CompGUIPop, ignoreBack, destroyOnBack, closeBtn, closeEnableDealy);
    ACTIONS(CompGUIPop, Close);
};
