#pragma once

#include "client/DOduradira/SharedWithServer/Define/JPopupEnum.h"
#include "client/ui/framework/CompGUIPop.h"

class CompGUIStateGroup;
class Label;
class QVAnimationUI;

/// Asks whether the player enjoys the game, and then for a review in the store or for a word in the community. The game
/// stands still meanwhile.
class JPopReview : public CompGUIPop {
public:
    static constexpr JPopupEnum kPopup = JPopupEnum::Review;
    enum class eStep {
        TypeA,    // do you enjoy it?
        TypeB_1,  // he does: a review?
        TypeB_2,  // he doesn't: why not?
    };

    void Open() override;
    void SetType(eStep step);

    void OnDisable() override;

private:
    void OnOk();
    void OnCancel();
    /// Tells the server, and closes whatever it answers. Without an answer no callback is called.
    void Report(bool like, Callback<> beforeClosing = {}, Callback<> afterClosing = {});

    Ref<CompGUIStateGroup> guiStateGroup;
    Ref<QVAnimationUI> reviewAnim;
    Ref<Label> titleText, descText;
    Ref<Button> cancleBtn, okBtn;

    eStep _step = eStep::TypeA;
    RoutineHandle _report;  // on its way

    FIELDS(JPopReview, guiStateGroup, reviewAnim, titleText, descText, cancleBtn, okBtn);
    ACTIONS(JPopReview, OnOk, OnCancel);
};
