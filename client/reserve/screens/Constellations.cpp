/*
 * Shows the constellations of a dragon as pages of stars, and lets the player choose a star. The
 * panel's Set hands the evolution set's id to its groups, which number their stars and write their
 * titles. A chosen star is kept in starItem, marked by its id, and opens the star panel above the
 * pages. Both the back button and the turn of a page close that panel by the same method.
 */
#include "client/reserve/screens/Constellations.h"

#include "client/DOduradira/Pop/JPop.h"
#include "client/DOduradira/Services/JTouchInput.h"
#include "client/DOduradira/SharedWithServer/Define/StringId/interface_dragons.h"
#include "client/DOduradira/SharedWithServer/Define/StringId/interface_general.h"
#include "client/data/player/dragons/DataCharacter.h"
#include "client/data/tables/dragons/SubTable_Character.h"
#include "client/reserve/framework/SnapCarousel.h"
#include "client/ui/dragon/CompGUIWindow_DragonDetailNew.h"
#include "client/ui/framework/Screen.h"
#include "engine/Motion.h"

COMPONENT(CompGUIConstellationStarItem);
COMPONENT(CompGUIConstellationStarGroup);
COMPONENT(CompGUIConstellationStarSelectConfirm);
COMPONENT(CompGUIPop_Detail_Constellation);

namespace {

using Panel = CompGUIPop_Detail_Constellation;
using StarPanel = CompGUIConstellationStarSelectConfirm;

// The key is a fixed prefix with the type's name behind it, so a new type needs a text under such
// a key.
std::string TitleOf(ConstellationType type) {
    return Text(std::string("Str_UI_SummonChronicle_Constellation").append(NameOf(type)));
}

}  // namespace

// A star

void CompGUIConstellationStarItem::Set(ConstellationType type, int32_t index, std::string_view id) {
    constellationType = type;
    starIndex = index;
    constellationId = id;
    isActive = false;
    // An id from the template wins, and one made here stays through later calls. Ids must differ
    // between groups as well, because RefreshSelectTarget compares them across the pages and would
    // mark both of two equal ones.
    if (starId.empty()) starId = Format("{0}_{1}", {type, index});
    SelectTargetStar(false);
}

void CompGUIConstellationStarItem::SelectTargetStar(bool active) { Show(selectTarget, active); }

// A constellation

void CompGUIConstellationStarGroup::Set(std::string_view id) {
    // Takes away what the last success or failure left on show.
    Hide(reinforceAnimator);
    for (size_t i = 0; i < starItemList.size(); ++i) starItemList[i]->Set(constellationType, int32_t(i), id);
    groupTitleText->text = TitleOf(constellationType);
}

void CompGUIConstellationStarGroup::StarItemReinforceAnimation(bool isSuccess, std::string_view starId) {
    const auto star = std::ranges::find(starItemList, starId, [](const auto& item) { return item->starId; });
    // An id from another constellation plays nothing.
    if (star == starItemList.end()) return;
    Show(reinforceAnimator);
    // One animator serves the whole group, so it is moved onto the star before it plays.
    const Vector2 place = (*star)->GetStarWorldPosition();
    reinforceAnimator->Object().SetPosition({place.x, place.y, 0});
    reinforceAnimator->Play(isSuccess ? "success" : "fail");
}

// The chosen star

void StarPanel::OnEnable() {
    Hide(declaredConstellationStatList, upgradeWeaponDescList);
    // Listens only while enabled. OnDisable must name the same object and method to take it off
    // again.
    JTouchInput::Instance()->Add_OnBackButtonClickedEvent({this, &StarPanel::PopStarSelectBackButtonClicked});
}

void StarPanel::OnDisable() {
    // The input service may be gone before this component is, as when everything closes down.
    if (const auto input = JTouchInput::Instance())
        input->Remove_OnBackButtonClickedEvent({this, &StarPanel::PopStarSelectBackButtonClicked});
}

void StarPanel::PopStarSelectBackButtonClicked() {
    // The panel does the closing, since the marks and its own animator have to change as well.
    if (const auto panel = Object().GetComponentInParent<Panel>()) panel->ClosePopStarSelectBackButtonClicked();
}

void StarPanel::PlayAnimationSelectStar(bool isFirst) {
    animator->Play(isFirst ? "StarSelected" : "SelectOtherStarAgain");
}

void StarPanel::PlayStarReinforceAnimation(bool isSuccess) { animator->Play(isSuccess ? "success" : "fail"); }

// All of them

void Panel::OnAwake() { snapScroll->onSnap.Add(this, &Panel::OnSnap); }

void Panel::Set(const Ref<CompGUIWindow_DragonDetailNew>& window, const DataCharacter& dragon, int32_t index) {
    dragonDetail = window;
    // Hidden before the test below, so that a dragon without constellations doesn't keep the star
    // panel of the one before.
    Hide(popStarSelect);
    const SubTableItem_Character& row = dragon.CharSubTableItem();
    if (row.rarityId != RarityId::Chronicle || row.evolutionSetId.empty()) return;
    evolsetId = row.evolutionSetId;
    currConstellationIndex = index;
    for (const Ref<CompGUIConstellationStarGroup>& group : starGroupList) group->Set(evolsetId);
    RightLeftButtonActive(index);
    snapScroll->PlaySnap(index, true);
}

void Panel::RightLeftButtonActive(int32_t index) {
    // With three pages, page 0 has no left button, and page 2 has no right one, as 2 + 1 equals
    // the count.
    Show(leftButton, index != 0);
    Show(rightButton, index + 1 != std::ssize(starGroupList));
}

void Panel::OnSnap(int32_t index) {
    currConstellationIndex = index;
    RightLeftButtonActive(index);
    // The chosen star belongs to the page that was left.
    ClosePopStarSelectBackButtonClicked();
}

void Panel::OpenPopStarSelectButtonClicked(Ref<CompGUIConstellationStarItem> star) {
    starItem = star;
    // Must be asked before Show, which would make the answer false each time. It tells the first
    // opening from a change of star while the panel is open.
    const bool isFirst = !popStarSelect->Object().IsActive();
    Show(popStarSelect);
    popStarSelect->PlayAnimationSelectStar(isFirst);
    RefreshSelectTarget(true);
    animator->Set("IsShow", true);
}

void Panel::RefreshSelectTarget(bool isMarked) {
    for (const Ref<CompGUIConstellationStarGroup>& group : starGroupList) {
        for (const auto& star : group->starItemList)
            star->SelectTargetStar(isMarked && starItem && star->starId == starItem->starId);
    }
}

void Panel::ClosePopStarSelectBackButtonClicked() {
    animator->Set("IsShow", false);
    // Unmarks the stars on the pages, but starItem keeps its value.
    RefreshSelectTarget(false);
    Hide(popStarSelect);
}

void Panel::OpenActiveStarConfirmPop() {
    if (!starItem) return;
    JPop::Instance()->PopWindow({.title = TitleOf(starItem->constellationType),
                                 .message = Text(StringId::Str_UI_SummonChronicle_ConfirmConstellationEnhanceDesc),
                                 .confirmButtonText = Text(StringId::Str_UI_SummonChronicle_ConstellationActive),
                                 .subButtonText = Text(StringId::Str_Word_Cancel)});
}

// Only waits; the length comes from the template, or is 1.666 seconds.
Routine Panel::CR_ActiveConstellation() const { co_await Seconds(reinforceDurationTime); }
