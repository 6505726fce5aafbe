/*
 * Declares a popup that Set both fills and opens, so there is no separate call to show it. The two
 * button handlers are private and are reached through ACTIONS.
 */
#pragma once

#include "client/ui/framework/Screen.h"

class Animator;
class AssetCountable;
class CompGUIDevideAssetGem;

/// Confirms a price in gems, and shows how it is paid by free and bought ones.
class CompGUIPopByJapan : public Component {
public:
    void Set(const AssetCountable& price, std::string title, std::string message, std::string confirmText,
             Callback<> confirmAction, Callback<> closeAction);

    void OnDisable() override;

private:
    void PopConfirmJPButton();
    void CloseButton();
    void Close();

    Ref<CompGUIDevideAssetGem> compGUIDevideAssetGem;
    Ref<Label> costText, titleText, msgText, subButtonText, confirmButtonText;
    Ref<GameObject> backgroundCover;
    Ref<Animator> animator;  // plays "Show"
    // Replaced by each Set. A button runs one of them; a popup that is disabled from outside runs
    // neither.
    Callback<> _confirmAction, _closeAction;

    FIELDS(CompGUIPopByJapan, compGUIDevideAssetGem, costText, titleText, msgText, subButtonText, confirmButtonText,
           backgroundCover, animator);
    ACTIONS(CompGUIPopByJapan, PopConfirmJPButton, CloseButton);
};
