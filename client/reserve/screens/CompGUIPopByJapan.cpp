/*
 * Shows a price with a confirm and a cancel button, and holds a lock on world and UI while it is
 * open. Set fills the texts, stores both callbacks and takes the lock. Either button goes through
 * Close, which lets a paused battle run on, and then calls its own callback. OnDisable gives the
 * lock back.
 */
#include "client/reserve/screens/CompGUIPopByJapan.h"

#include "client/DOduradira/Pop/PopLocks.h"
#include "client/DOduradira/SharedWithServer/Define/StringId/interface_general.h"
#include "client/battle/control/CompBattleController.h"
#include "client/data/player/goods/AssetCountable.h"
#include "client/reserve/views/CompGUIDevideAssetGem.h"
#include "engine/motion/Animator.h"

COMPONENT(CompGUIPopByJapan);

// Names the lock. Set and OnDisable must use the same key, or the lock would stay.
static constexpr char kGemPayment[] = "CompGUIPopByJapan";

void CompGUIPopByJapan::Set(const AssetCountable& price, std::string title, std::string message,
                            std::string confirmText, Callback<> confirmAction, Callback<> closeAction) {
    costText->text = FormatValue(price.Count(), "n0");
    titleText->text = std::move(title);
    msgText->text = std::move(message);
    confirmButtonText->text = std::move(confirmText);
    subButtonText->text = Text(StringId::Str_Word_Cancel);
    // Gets the same count as costText, so that the division adds up to the price shown.
    compGUIDevideAssetGem->Set(price.Count());
    _confirmAction = std::move(confirmAction);
    _closeAction = std::move(closeAction);
    Show(backgroundCover);
    Object().SetActive(true);
    animator->Play("Show");
    PopLocks{.blocksWorld = true, .forcesUI = true}.Set(kGemPayment);
}

// The popup is gone before anybody hears of it, so that the battle runs and input is free.

void CompGUIPopByJapan::PopConfirmJPButton() {
    Close();
    _confirmAction();
}

void CompGUIPopByJapan::CloseButton() {
    Close();
    _closeAction();
}

void CompGUIPopByJapan::Close() {
    Hide(backgroundCover);
    Object().SetActive(false);
    const Ref<CompBattleController> battle = CompBattleController::Instance();
    // Touches the battle only if one exists and is paused.
    if (battle && battle->IsGamePaused()) battle->PauseGame(false);
}

/// Also with the screen that it lies on.
void CompGUIPopByJapan::OnDisable() { PopLocks::Release(kGemPayment); }
