/*
 * Draws one look in the collection and runs the popup that holds such items. The popup listens to
 * the back button only while it is enabled.
 */
#include "client/ui/collection/SkinCollections.h"

#include "client/DOduradira/Services/JTouchInput.h"
#include "client/DOduradira/Services/ResourceManager.h"
#include "client/data/tables/dragons/SubTable_CharacterSkin.h"
#include "client/ui/framework/Screen.h"
#include "client/ui/framework/states/CompGUIStateGroup.h"
#include "client/ui/framework/widgets/CompGUICharIcon.h"

COMPONENT(CompGUICollectionCharItem);
COMPONENT(CompGUIPopDetailSkinCollection);
COMPONENT(CompGUIPopSkinCollectionDetail);

using Skins = CompGUIPopDetailSkinCollection;

void CompGUICollectionCharItem::Set(const SubTableItem_CharacterSkin& look, bool isOwned) {
    // Only the address is kept, so the row must outlive this item; the collection window reads it
    // again on a click.
    skin = &look;
    charThumbnailImage->picture = ResourceManager::Get_Sprite(look.iconSpriteName);
    // Set in both cases, so that an item filled anew loses its former tint.
    charThumbnailImage->color = isOwned ? Color() : CompGUICharIcon::kShape;
}

void Skins::OnEnable() { JTouchInput::Instance()->Add_OnBackButtonClickedEvent({this, &Skins::OnBackButtonClicked}); }

void Skins::OnDisable() {
    // The input service may already be gone when this is disabled, hence the test.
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
