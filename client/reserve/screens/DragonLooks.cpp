/*
 * Drives two popups that switch their own object on when opened: one shows a large 3D model of a
 * dragon, the other compares a dragon with its next evolution. The evolution popup keeps the id of
 * a line and reads the player's data again at each Refresh. It draws the current stage, then the
 * next one, then the copies owned, the copies needed and the other costs.
 */
#include "client/reserve/screens/DragonLooks.h"

#include "client/DOduradira/JPlayerDataManager.h"
#include "client/DOduradira/Services/ResourceManager.h"
#include "client/DOduradira/SharedWithServer/Define/StringId/interface_dragons.h"
#include "client/data/player/dragons/SubPlayerData_Character.h"
#include "client/data/tables/dragons/SubTable_Character.h"
#include "client/game/kit/JShow3DPrefab.h"
#include "client/reserve/framework/AssetGroups.h"
#include "client/ui/dragon/CompGUIEvolProgress.h"
#include "client/ui/framework/Screen.h"
#include "client/ui/framework/widgets/CompGUICharIcon.h"

COMPONENT(CompGUIPopModelScoping);
COMPONENT(CompGUIPop_DragonEvolution);

void CompGUIPopModelScoping::Set(const DataCharacter& dragon) {
    Object().SetActive(true);
    // Path and scale are handed over before Init is called, so that it finds the values of this
    // dragon and not those of the last.
    show3dPrefab->mainPrefabPath = dragon.CharSubTableItem().HighModelResourcePath();
    show3dPrefab->localScale = jShow3DModelScale;
    show3dPrefab->Init();
}

void CompGUIPop_DragonEvolution::Open(std::string_view lineId) {
    Object().SetActive(true);
    // The id is copied into the popup, so Refresh can run again later without the caller's string.
    evolSetId = lineId;
    Refresh();
}

void CompGUIPop_DragonEvolution::Refresh() {
    const auto* line = MyPlayerData().Get<SubPlayerData_Character>().Get_DataEvolutionSet(evolSetId);
    const DataCharacter* major = line ? line->MajorDataCharacter() : nullptr;
    if (!major) return;
    // The title and the counted icon come from the line's major character, but the panels start
    // from its best one.
    const DataCharacter* best = line->Get_BestDataCharacter();
    titleText->text =
        Text(StringId::Str_UI_Evolution_EvolutionDragonNameTitle, major->CharSubTableItem().CharacterName());
    // The current panel must be drawn first, because the next panel takes its step from it.
    ShowStage(currCharPanel, *best, 0);
    const DataCharacter* next = best->Get_NextEvolution();
    // At the end of the line there is no next evolution, so the second panel repeats the best
    // dragon.
    ShowStage(nextCharPanel, next ? *next : *best, 1);
    if (mainCharCountItem.iconImage)
        mainCharCountItem.iconImage->picture = ResourceManager::Get_Sprite(major->CharSubTableItem().iconName);
    if (mainCharCountItem.countText) mainCharCountItem.countText->text = FormatValue(line->count);
    needCountText->text = FormatValue(line->GetEvolutionStepUpCostCharCount());
    compCostAssetItemGroup->SetAndRefresh(line->GetEvolutionStepUpCostAssetList());
}

void CompGUIPop_DragonEvolution::ShowStage(const CharPanel& panel, const DataCharacter& stage,
                                           int32_t stepsMore) const {
    panel.compCharIcon->Set(stage);
    panel.compCharIcon->Refresh();
    panel.compEvolProgress->Set(evolSetId);
    // The step is counted from the current panel. If that one stands at 3, the first call adds 0
    // and leaves it at 3, and the second call gives the next panel 3 + 1 = 4.
    panel.compEvolProgress->evolStep = currCharPanel.compEvolProgress->evolStep + stepsMore;
    panel.compEvolProgress->Refresh();
}

void CompGUIPop_DragonEvolution::OnTipCloseButtonClicked() { Hide(soulStoneTip); }
