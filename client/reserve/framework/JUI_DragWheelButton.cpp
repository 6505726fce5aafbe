/*
 * Joins a scrolling wheel of worlds to the effects around it and to the choice of a world. The
 * list reports a new box in front; the wheel then stores its index and switches the effects, while
 * the items switch their own pictures and texts. A tap on the world in front raises
 * OnButtonClicked, and a tap on another asks the list to turn there. The look of a world is found
 * through its id, but its effects and text panels through its index, so these must be in the order
 * of itemInfo_List.
 */
#include "client/reserve/framework/JUI_DragWheelButton.h"

#include <algorithm>

#include "client/DOduradira/Services/ResourceManager.h"
#include "client/DOduradira/Util/Scene/GameObjectExtension.h"
#include "client/ui/framework/Show.h"
#include "client/ui/framework/scene/JGameObject_Label.h"
#include "engine/Effect.h"
#include "engine/Widgets.h"

COMPONENT(JUI_DragWheelButton);
COMPONENT(JUI_WorldSelecorMapItem);

namespace {

struct WorldLook {
    std::string_view picture, guideLabel;
};

/// In the order of WORLD_IDs.
constexpr WorldLook kWorldLooks[] = {{"World_Land_sky_temple", "NeutralWorld"},
                                     {"World_Land_volcano", "FireWorld"},
                                     {"World_Land_ocean"},
                                     {"World_land_forest"},
                                     {"World_Land_abyss"}};

const WorldLook* LookOf(std::string_view id) {
    const auto& ids = JUI_DragWheelButton::WORLD_IDs;
    const auto found = std::ranges::find(ids, id);
    // The place of an id in WORLD_IDs is also its row in kWorldLooks, so both need the same order
    // and length. "Campaign_Water" is at 2 and gets the ocean. An unknown id gives null, which
    // callers have to handle.
    return found != ids.end() ? &kWorldLooks[found - ids.begin()] : nullptr;
}

void PlayEffects(const GameObject& parent, bool isOn) {
    for (const Ref<Effect>& effect : parent.GetComponentsInChildren<Effect>(Search::AlsoInactive))
        effect->SetEnabled(isOn);
}

}  // namespace

void JUI_DragWheelButton::OnAwake() {
    circularScrollingList->onBoxClick.Add(this, &JUI_DragWheelButton::OnBoxClick);
    circularScrollingList->onFocusingBoxChanged.Add(this, &JUI_DragWheelButton::OnFocusingBoxChanged);
}

void JUI_DragWheelButton::OnFocusingBoxChanged(Ref<ListBox> box) {
    // A negative ID is no index into the worlds, so the former selection stays.
    if (box->ContentID() >= 0) Select(box->ContentID());
}

void JUI_DragWheelButton::OnBoxClick(Ref<ListBox> box) {
    if (!box->As<JUI_WorldSelecorMapItem>()) return;
    if (box->ContentID() == _selectedIndex) return OnClickButton();
    // This leaves _selectedIndex alone; it changes when the list reports the new box in front.
    // Until then a second tap on the same box is no choice.
    circularScrollingList->Refresh(box->ContentID());
}

void JUI_DragWheelButton::OnClickButton() {
    // Select(0) also runs when there are no worlds, and then this check keeps the index from
    // reaching into an empty list.
    if (_selectedIndex < GetContentCount())
        OnButtonClicked.Raise(_selectedIndex, itemInfo_List[size_t(_selectedIndex)].id);
}

void JUI_DragWheelButton::Select(int32_t index) {
    _selectedIndex = index;
    ShowEffect();
}

void JUI_DragWheelButton::ShowEffect() const {
    for (size_t i = 0; i < effect_list.size(); ++i) {
        // If no entry has the selected index, the effects of all the entries are off.
        const bool isSelected = int32_t(i) == _selectedIndex;
        Show(effect_list[i].activeObj, isSelected);
        for (const Ref<GameObject>& parent : effect_list[i].particleParent_List) PlayEffects(*parent, isSelected);
    }
}

std::string JUI_WorldSelecorMapItem::GetImgName(std::string_view id, bool isLow) {
    const WorldLook* look = LookOf(id);
    // "Campaign_Fire" gives "World_Land_volcano", or "World_Land_volcano_blur" for the low
    // picture. The fallback has no blurred form, so both pictures are then the same.
    return look ? std::string(look->picture) + (isLow ? "_blur" : "") : "Campaign_Neutral";
}

void JUI_WorldSelecorMapItem::OnInitialized() {
    // The item listens to the list itself, so it learns both that it has come to the front and
    // that another has taken its place.
    List().onFocusingBoxChanged.Add(this, [this](Ref<ListBox> box) { SetFocus(box->ContentID()); });
}

void JUI_WorldSelecorMapItem::SetFocus(int32_t changedID) {
    const bool isFocused = changedID == ContentID();
    Show(highImg, isFocused);
    Show(lowImg, !isFocused);
    // When world 1 comes to the front, its item shows highImg and textPanels[1], and hides its
    // other panels. The items of other worlds hide all of theirs.
    for (size_t i = 0; i < textPanels.size(); ++i) Show(textPanels[i].mainPanel, isFocused && int32_t(i) == changedID);
}

void JUI_WorldSelecorMapItem::UpdateDisplayContent(const std::any& content) {
    // The content has to hold exactly the pointer to const that GetListContent returns. A cast to
    // another type, even one without the const, would throw.
    const auto& world = *std::any_cast<const JUI_DragWheelButton::ItemInfo*>(content);
    if (std::exchange(_itemID, world.id) == world.id) return;
    highImg->picture = ResourceManager::Get_Sprite(GetImgName(world.id, false));
    lowImg->picture = ResourceManager::Get_Sprite(GetImgName(world.id, true));
    for (const TextPanel& panel : textPanels) {
        Show(panel.lockImg, world.isLock);
        panel.termText->text = world.termsText;
        panel.maxStage->text = world.bestStageText;
    }
    const WorldLook* look = LookOf(world.id);
    MarkForGuideArrow(look ? look->guideLabel : "");
}

void JUI_WorldSelecorMapItem::MarkForGuideArrow(std::string_view label) {
    // The box may have shown a world with a label before, and the arrow's target must not stay on
    // it for a world that has none.
    if (label.empty()) return DestroyNow(Ref<Component>(GetComponent<JGameObject_GuideArrowTarget>()));
    const auto target = AddComponentOnly<JGameObject_GuideArrowTarget>(Object());
    target->label = label;
    target->showOutOfScreen = true;
}
