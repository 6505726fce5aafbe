/*
 * Shows a random high-rarity dragon while a timer runs for the length of an advertisement.
 * OnEnable restarts the timer and takes over the back button, and OnDisable gives it back. Refresh
 * chooses the dragon and fills the picture and texts, while OnFrame advances the time and
 * UpdateTime draws it. Close hides the popup and calls onClose, whether or not the time is up;
 * IsComplete tells the two cases apart.
 */
#include "client/reserve/screens/CompGUIPopFakeAd.h"

#include "client/DOduradira/JPlayerDataManager.h"
#include "client/DOduradira/Services/JTouchInput.h"
#include "client/DOduradira/Services/ResourceManager.h"
#include "client/DOduradira/SharedWithServer/Define/StringId/interface_shop.h"
#include "client/DOduradira/SharedWithServer/Define/StringId/system.h"
#include "client/DOduradira/Util/Extensions/ListExtension.h"
#include "client/data/tables/dragons/SubTable_Character.h"
#include "client/data/tables/dragons/SubTable_CharacterSkin.h"
#include "client/data/tables/dragons/SubTable_EvolutionSet.h"
#include "client/data/tables/dragons/SubTable_Rarity.h"
#include "client/ui/framework/Parts.h"
#include "client/ui/framework/Screen.h"

COMPONENT(CompGUIPopFakeAd);

namespace {

constexpr int32_t kGreatStars = 6;  // more than these

// Returns pointers to the rows of the table, not copies. The rarity test relies on the order of
// RarityId, and Epic itself is excluded.
std::vector<const SubTableItem_Character*> GreatDragons() {
    std::vector<const SubTableItem_Character*> dragons;
    for (const auto& row : Tables().Get<SubTable_Character>()) {
        if (row.characterType == CharacterType::Uncommon && row.rarityId > RarityId::Epic &&
            row.starCount > kGreatStars) {
            dragons.push_back(&row);
        }
    }
    return dragons;
}

}  // namespace

void CompGUIPopFakeAd::OnEnable() {
    CompGUIPop::OnEnable();
    _isComplete = false;
    _timer = 0;
    // Higher than any time left, so the first UpdateTime writes the seconds.
    _prevRemainTimeInt = INT32_MAX;
    Apply(completeStateGroup, "Progress");
    LockBackButton();
    // OnDisable must name the same object and method to remove this handler.
    JTouchInput::Instance()->Add_OnBackButtonClickedEvent({this, &CompGUIPopFakeAd::PopCloseConfirm});
}

void CompGUIPopFakeAd::OnDisable() {
    UnlockBackButton();
    // Without an instance there is nothing to remove, and the base class still gets its call.
    if (const auto input = JTouchInput::Instance()) {
        input->Remove_OnBackButtonClickedEvent({this, &CompGUIPopFakeAd::PopCloseConfirm});
    }
    CompGUIPop::OnDisable();
}

void CompGUIPopFakeAd::Refresh() {
    // Draws the time as it stands. The timer is not reset here but in OnEnable.
    UpdateTime();
    const auto dragons = GreatDragons();
    // With no fitting dragon the former picture and texts stay.
    if (dragons.empty()) return;
    const SubTableItem_Character& dragon = *SelectRandom(dragons);
    Apply(rarityStateGroup, NameOf(dragon.rarityId));
    Apply(typeStateGroup, dragon.mainAttributeId);
    Write(nameText, dragon.CharacterName());
    Draw(starImage, ResourceManager::Get_Sprite(dragon.BigStarSpriteName()));
    const auto* rarity = Tables().Get<SubTable_Rarity>().Get_Item(dragon.rarityId);
    Write(rarityText, rarity ? rarity->StrName() : "");
    Draw(attributeImage, ResourceManager::GetSprite_AttributeIcon(dragon.mainAttributeId));

    const auto& skins = dragon.EvolutionSetSubTableItem->SkinSubTableItem_List;
    // A dragon without skins is shown with its own model, and the three skin texts are emptied.
    const SubTableItem_CharacterSkin* skin = skins.empty() ? nullptr : SelectRandom(skins);
    show3dPrefab->Init(skin ? skin->ModelPath() : dragon.HighModelResourcePath());
    Write(subNameText, skin ? Text(skin->strId_Name) : "");
    Write(tipText, skin ? Text(skin->strId_Tip) : "");
    Write(storyText, skin ? Text(skin->strId_Description) : "");
}

void CompGUIPopFakeAd::OnFrame() {
    if (_isComplete) return;
    // Decided before the time is drawn, so the flag and the Complete state change in the same
    // frame. After that the timer stands still.
    _isComplete = _timer >= duration;
    UpdateTime();
    // Unscaled, so a paused or slowed game does not hold up the countdown.
    _timer += Time::UnscaledDelta();
}

void CompGUIPopFakeAd::UpdateTime() {
    const float left = duration - _timer;
    // Writes the label only when a whole second has passed. With duration 30 and 7.5 seconds gone,
    // 22.5 are left, the label reads 22 and the fill is 0.25. A long last frame can make the rest
    // negative, hence the lower bound of 0.
    if (const auto seconds = int32_t(left); seconds < _prevRemainTimeInt) {
        _prevRemainTimeInt = seconds;
        Write(remainTimeText, std::to_string(std::max(seconds, 0)));
    }
    // A duration of 0 counts as full and avoids the division.
    if (fillImage) fillImage->fill = duration > 0 ? 1 - left / duration : 1;
    if (left <= 0) Apply(completeStateGroup, "Complete");
}

void CompGUIPopFakeAd::PopCloseConfirm() {
    JPop::Instance()->PopWindow({.title = Text(StringId::Str_UI_FakeADConfirm_NotReadyRewardTitle),
                                 .message = Text(StringId::Str_UI_FakeADConfirm_NotReadyRewardDesc),
                                 .confirmButtonText = Text(StringId::Str_System_Confirm),
                                 .onConfirm = {this, &CompGUIPopFakeAd::Close},
                                 .subButtonText = Text(StringId::Str_System_Cancel)});
}

void CompGUIPopFakeAd::Close() {
    // Deactivated first, so that the back button is free again by the time onClose runs.
    Object().SetActive(false);
    onClose();
}
