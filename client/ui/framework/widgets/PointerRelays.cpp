/*
 * Answers the back key for panels and hides an object at the click of a button. A panel with no
 * CompGUIWindow above it listens to JTouchInput while it is enabled; one inside a window leaves
 * that to the window, which can go through CloseTopIn.
 */
#include "client/ui/framework/widgets/PointerRelays.h"

#include "client/DOduradira/Services/JTouchInput.h"
#include "client/ui/framework/CompGUIPop.h"
#include "client/ui/framework/CompGUIWindow.h"
#include "engine/widgets/Button.h"
#include "engine/widgets/DropDown.h"

COMPONENT(CompGUICloseOnBackButton);
COMPONENT(CompGUIDestroyButton);

// Takes one step back for each call: an open drop-down is closed before any panel is touched. True
// means that a panel was asked, even if a blocked back key then kept it open.
bool CompGUICloseOnBackButton::CloseTopIn(const GameObject& room) {
    for (const auto& choice : room.GetComponentsInChildren<DropDown>()) {
        if (choice->IsOpen()) return choice->Close(), true;
    }
    const auto panels = room.GetComponentsInChildren<CompGUICloseOnBackButton>();
    if (panels.empty()) return false;
    // Children come in the order of the hierarchy, in which later ones are drawn over earlier
    // ones, so the last is the top one.
    panels.back()->OnBackButtonClicked();
    return true;
}

void CompGUICloseOnBackButton::OnEnable() {
    if (Object().GetComponentInParent<CompGUIWindow>(Search::AlsoInactive)) return;  // that asks it
    if (const auto input = JTouchInput::Instance())
        input->Add_OnBackButtonClickedEvent({this, &CompGUICloseOnBackButton::OnBackButtonClicked});
}

void CompGUICloseOnBackButton::OnDisable() {
    if (const auto input = JTouchInput::Instance())
        input->Remove_OnBackButtonClickedEvent({this, &CompGUICloseOnBackButton::OnBackButtonClicked});
}

void CompGUICloseOnBackButton::OnBackButtonClicked() {
    if (CompGUIPop::IsBlockBackButton()) return;
    // Handlers take the place of hiding and destroying, so they must close the panel themselves if
    // it is to go.
    if (onBack.HasHandlers()) return onBack.Raise();
    destroyOnBack ? Destroy(Object()) : Object().SetActive(false);
}

void CompGUIDestroyButton::OnAwake() { button->onClick.Add(this, &CompGUIDestroyButton::OnButtonClicked); }
