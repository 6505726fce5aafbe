/*
 * Draws the treasure page of a dragon: its level, the effects now and one level up, and how many
 * treasure items the player owns. Set needs dataCharacter to be filled, and leaves the detail
 * panel closed but loaded with the same dragon. The upgrade button opens a popup, whose callback
 * raises OnRefresh for the dragon's line.
 */
#include "client/ui/treasures/CompGUIDragonTreasure.h"

#include "client/DOduradira/JPlayerDataManager.h"
#include "client/DOduradira/Services/JResources.h"
#include "client/DOduradira/SharedWithServer/Define/StringId/interface_dragons.h"
#include "client/data/player/dragons/DataEvolutionSet.h"
#include "client/data/player/dragons/SubPlayerData_DragonTreasure.h"
#include "client/data/tables/goods/SubTable_Item.h"
#include "client/data/tables/summons/TreasureRules.h"
#include "client/ui/framework/Screen.h"
#include "client/ui/framework/states/CompGUIStateGroup.h"
#include "client/ui/treasures/CompGUIDragonTreasureDetail.h"
#include "client/ui/treasures/CompGUIPopTreasureUpgrade.h"
#include "client/ui/treasures/DragonTreasureEffectView.h"
#include "client/ui/treasures/TreasureSteps.h"

COMPONENT(CompGUIDragonTreasure);

void CompGUIDragonTreasure::Set() {
    const DataEvolutionSet& line = *dataCharacter->DataEvolSet();
    const int32_t level = line.treasureLv;
    levelStateGroup->Apply(level >= MaxTreasureLevel ? "Max" : "Normal");
    polish->look = line.isHave ? "button_honey" : "button_off";
    treasureLevelText->text = DragonTreasureEffectView::FormatLevelText(level);

    const auto rows = GetOrderedRows(*dataCharacter);
    currentView->SetLevel(rows, level);
    nextView->Set(FindStepRow(rows, level + 1));
    ShowItem(line.evolSetId);
    // Closed first, so that the panel doesn't stay open over another dragon; Set below then hands
    // it the new one for the next opening.
    CloseDetailPanel();
    treasureDetail->Set(*dataCharacter);
}

void CompGUIDragonTreasure::ShowItem(std::string_view lineId) {
    const int32_t itemId = TryGetTreasureItemId(Tables(), lineId);
    const auto* item = Tables().Get<SubTable_Item>().Get_Item(itemId);
    treasureIcon->picture = item ? JResources::LoadTexture(item->icon, Object()) : "";
    treasureAmountText->text = FormatValue(MyPlayerData().Get<SubPlayerData_DragonTreasure>().GetCount(itemId), "N0");
}

bool CompGUIDragonTreasure::CloseDetailPanel() {
    const bool isOpen = treasureDetail && treasureDetail->Object().IsActive();
    if (isOpen) treasureDetail->Close();
    return isOpen;
}

void CompGUIDragonTreasure::OnClickTreasureDetail() {
    // The same button opens and closes: if the panel was open, this call has just shut it and
    // nothing more is to be done.
    if (CloseDetailPanel()) return;
    treasureDetail->Set(*dataCharacter);
    Show(treasureDetail);
}

void CompGUIDragonTreasure::OnClickTreasureUpgrade() {
    // At the top level a tap does nothing, while a dragon not owned gets a toast.
    if (!dataCharacter || dataCharacter->TreasureLV() >= MaxTreasureLevel) return;
    if (!dataCharacter->DataEvolSet()->isHave)
        return Toast(Text(StringId::Str_UI_Collection_FailMsgNoHaveCharacter), ToastLook::Fail);
    // The line is noted at the tap, so the refresh names it even if dataCharacter has changed by
    // the time the popup calls back.
    const auto refresh = [this, lineId = dataCharacter->DataEvolSet()->evolSetId] {
        OnRefresh.Raise(DockType(), lineId);
    };
    if (const auto pop = ShowPopup<CompGUIPopTreasureUpgrade>()) pop->Show(*dataCharacter, {this, refresh});
}
