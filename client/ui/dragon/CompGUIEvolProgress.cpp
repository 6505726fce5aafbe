/*
 * Draws a line's progress as a bar, either in steps towards the next stage or in awakening levels.
 * The step count of the stored stage decides which: 0 means awakening.
 */
#include "client/ui/dragon/CompGUIEvolProgress.h"

#include "client/DOduradira/JPlayerDataManager.h"
#include "client/DOduradira/JTableManager.h"
#include "client/data/player/dragons/SubPlayerData_Character.h"
#include "client/data/tables/dragons/SubTable_Character.h"
#include "client/data/tables/dragons/SubTable_Evolution.h"
#include "client/ui/framework/scene/CompGUILinearGridLineRenderer.h"
#include "client/ui/framework/states/CompGUIStateGroup.h"
#include "engine/widgets/Image.h"

COMPONENT(CompGUIEvolProgress);

const SubTableItem_Character* StageOf(std::string_view evolSetId) {
    const auto* line = MyPlayerData().Get<SubPlayerData_Character>().Get_DataEvolutionSet(evolSetId);
    const DataCharacter* best = line ? line->Get_BestDataCharacter() : nullptr;
    return best ? &best->CharSubTableItem() : nullptr;
}

int32_t StepsOf(std::string_view evolutionId) {
    const auto* evolution = Tables().Get<SubTable_Evolution>().Get_Item(evolutionId);
    // An unknown id also gives 0 and is drawn as awakening.
    return evolution ? evolution->stepCount : 0;
}

void CompGUIEvolProgress::Set(std::string_view evolSetId) {
    // An unknown line leaves the former stage and rarity in place.
    if (const SubTableItem_Character* stage = StageOf(evolSetId)) {
        evolutionId = stage->evolutionId;
        rarityId = stage->rarityId;
    }
}

void CompGUIEvolProgress::Refresh() {
    const int32_t steps = StepsOf(evolutionId);
    if (stateGroup) stateGroup->Apply(steps != 0 ? "Evolution" : "Awakening");
    // Step 2 of 4 fills half; without steps the bar is full, which also avoids a division by zero.
    if (evolutionFillImage) evolutionFillImage->fill = steps != 0 ? float(evolStep) / float(steps) : 1;
    // A maximum of 0 is taken as 1 for the same reason.
    if (awakeningFillImage) awakeningFillImage->fill = float(awakeningLevel) / float(std::max(awakeningMaxLevel, 1));
    if (lineRenderer) lineRenderer->Draw(steps != 0 ? steps : awakeningMaxLevel);
}
