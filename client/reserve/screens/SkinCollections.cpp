/*
 * Lets a skin popup listen for the back button between OnEnable and OnDisable, and sends that
 * button and the close button through the same steps: the items are cleared first, then the object
 * is deactivated.
 */
#include "client/reserve/screens/SkinCollections.h"

#include "client/DOduradira/Services/JTouchInput.h"
#include "client/ui/framework/Screen.h"
#include "client/ui/framework/states/CompGUIStateGroup.h"

COMPONENT(CompGUIPopDetailSkinCollection);
COMPONENT(CompGUIPopSkinCollectionDetail);

using Skins = CompGUIPopDetailSkinCollection;

void Skins::OnEnable() { JTouchInput::Instance()->Add_OnBackButtonClickedEvent({this, &Skins::OnBackButtonClicked}); }

void Skins::OnDisable() {
    // Instance() may give null by now, and then there is nothing to unsubscribe from.
    if (const auto input = JTouchInput::Instance())
        input->Remove_OnBackButtonClickedEvent({this, &Skins::OnBackButtonClicked});
}

void Skins::RemoveSkinItems() { container->Clear(); }

void Skins::OnCloseWindowButtonClicked() {
    RemoveSkinItems();
    Close();
}

void Skins::GetPopMessage(std::string_view stringId) { Toast(Text(stringId), ToastLook::Fail); }

void CompGUIPopSkinCollectionDetail::Init(std::string_view) { charElementGroup->Clear(); }
