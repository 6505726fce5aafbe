/*
 * Gives the small parts of dragon rows their look: marks, shaking, team places, costs, stats and
 * the dragon a line is bound to. A caller sets a value or state and the part turns it into shown
 * or hidden objects, applied states and texts. The remover and the selector share one helper that
 * starts a motion or puts it back to its start. Most references are checked first, so a template
 * may leave those parts out.
 */
#include "client/reserve/screens/DragonListItems.h"

#include "client/data/player/dragons/DataEvolutionSet.h"
#include "client/data/player/goods/AssetCountable.h"
#include "client/game/motion/JTransNormalTime.h"
#include "client/reserve/framework/DragonTiles.h"
#include "client/ui/dragon/CompGUIEvolutionSet.h"
#include "client/ui/framework/Parts.h"
#include "client/ui/framework/hud/CompGUIAssetGroup.h"
#include "engine/Effect.h"

COMPONENT(CompGUIExtractionDeckItem);
COMPONENT(CompGUIExtractionEvolSetItem);
COMPONENT(CompGUIManageDeckItem);
COMPONENT(CompGUIDeckElement);
COMPONENT(CompGUICommonDragonManageItem);
COMPONENT(CompGUICharRemover);
COMPONENT(CompGUICharSelector);
COMPONENT(CompGUIAbility);
COMPONENT(CompGUIBindGroup);

/// Moves it, or puts it back to its start.
static void Run(const Ref<JTransNormalTime>& motion, bool runs) {
    if (!motion) return;
    if (!runs) {
        motion->StopAt_NormalizedTime(0);
    } else if (!motion->IsPlaying()) {
        motion->Play();
    }
}

void CompGUIManageDeckItem::SetActiveShakeEffect(bool shakes) const {
    if (!shakeEffect) return;
    if (shakes) {
        shakeEffect->Play();
    } else {
        shakeEffect->Now().Stop();
        // Without this the item could stay tilted at the angle where the shake stopped.
        shakeEffect->Object().SetLocalRotation({});
    }
}

// Lock shows the slot with the lock on it, Open the slot alone, and Fill the character alone.
void CompGUIDeckElement::Refresh() const {
    Show(slotIcon, currentState != StateType::Fill);
    Show(charIcon, currentState == StateType::Fill);
    Show(lockIcon, currentState == StateType::Lock);
}

void CompGUICommonDragonManageItem::Set(const DataCharacter& dragon) const {
    // The 1 asks for the cost of a single level.
    if (levelUpCostAssetGroup) levelUpCostAssetGroup->Set(dragon.Get_LevelUpCostTotalAsset(1));
}

void CompGUICharRemover::SetShow(bool shows) {
    isShow = shows;
    Show(removeImage, isShow);
    Run(jTransNormalTime, isShow);
}

void CompGUICharSelector::Set(const ::DataCharacter* dragon) {
    _dragon = dragon;
    Refresh();
}

void CompGUICharSelector::Set(const DataEvolutionSet* line) {
    _line = line;
    Refresh();
}

void CompGUICharSelector::Refresh() {
    // A line without a dragon ends here, so Set with a line stores it but changes no state until a
    // dragon is there too.
    if (!IsRunning() || !_dragon) return;
    (stateType == StateType::Selected     ? selectedState
     : stateType == StateType::Selectable ? selectableState
                                          : notSelectableState)
        .Apply();
    // Any state but Selectable stops the motion and sets it back to its start.
    Run(jTransNormalTime, stateType == StateType::Selectable);
}

void CompGUICharSelector::OnEnable() {
    CompGUIView::OnEnable();
    enabledState.Apply();
}

void CompGUICharSelector::OnDisable() {
    CompGUIView::OnDisable();
    disabledState.Apply();
    // The motion is rewound here, so it doesn't stay halfway while the row is off.
    Run(jTransNormalTime, false);
}

void CompGUIAbility::Refresh() const {
    // The sign between the values needs both of them. With 10 and 5 all three labels show; with 10
    // and 0, and showZeroValue2 off, just the first value does.
    const bool showsFirst = value1 != 0 || showZeroValue1, showsSecond = value2 != 0 || showZeroValue2;
    Write(abilityNameText, abilityName);
    Write(currentValue1Text, Format(value1Format, {value1}));
    Write(currentValue2Text, Format(value2Format, {value2}));
    Show(currentValue1Text, showsFirst);
    Show(currentOperText, showsFirst && showsSecond);
    Show(currentValue2Text, showsSecond);
}

void CompGUIBindGroup::Refresh(const DataEvolutionSet& line) const {
    Apply(stateGroup, "None");
    // The icon shows the best dragon of the master line, not the line that was passed in.
    const DataCharacter* master = line.Master ? line.Master->Get_BestDataCharacter() : nullptr;
    if (!masterIcon || !master) return;
    masterIcon->Object().name = master->characterId;
    masterIcon->Set(*master);
    masterIcon->Refresh();
}
