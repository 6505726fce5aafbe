#include "client/ui/dragon/CompGUIEvolProgress.h"

#include "client/DOduradira/JPlayerDataManager.h"
#include "client/DOduradira/JTableManager.h"
#include "client/data/player/dragons/SubPlayerData_Character.h"
#include "client/data/tables/dragons/SubTable_Character.h"
#include "client/data/tables/dragons/SubTable_Evolution.h"
#include "client/ui/framework/scene/GridLineRenderers.h"
#include "client/ui/framework/states/CompGUIStateGroup.h"
#include "client/ui/framework/widgets/LookHelpers.h"
#include "engine/widgets/Label.h"

COMPONENT(CompGUIEvolProgress);
COMPONENT(CompGUIEvolStarProgress);

namespace {

/// The stage that the line has reached; null for an unknown line.
const SubTableItem_Character* StageOf(std::string_view evolSetId) {
    const auto* line = MyPlayerData().Get<SubPlayerData_Character>().Get_DataEvolutionSet(evolSetId);
    const DataCharacter* best = line ? line->Get_BestDataCharacter() : nullptr;
    return best ? &best->CharSubTableItem() : nullptr;
}

void DrawGrid(const auto& grid, int32_t sectors) {
    if (!grid) return;
    grid->sectorCount = sectors;
    grid->Refresh();
}

/// 0 for the last stage, which is awakened instead.
int32_t StepsOf(std::string_view evolutionId) {
    const auto* evolution = Tables().Get<SubTable_Evolution>().Get_Item(evolutionId);
    return evolution ? evolution->stepCount : 0;
}

}  // namespace

void CompGUIEvolProgress::Set(std::string_view evolSetId) {
    if (const SubTableItem_Character* stage = StageOf(evolSetId)) {
        evolutionId = stage->evolutionId;
        rarityId = stage->rarityId;
    }
}

void CompGUIEvolProgress::Refresh() {
    const int32_t steps = StepsOf(evolutionId);
    if (stateGroup) stateGroup->Apply(steps != 0 ? "Evolution" : "Awakening");
    if (evolutionFillImage) evolutionFillImage->fill = steps != 0 ? float(evolStep) / float(steps) : 1;
    if (awakeningFillImage) awakeningFillImage->fill = float(awakeningLevel) / float(std::max(awakeningMaxLevel, 1));
    DrawGrid(lineRenderer, steps != 0 ? steps : awakeningMaxLevel);
}

void CompGUIEvolStarProgress::Set(std::string_view evolSetId) {
    const SubTableItem_Character* stage = StageOf(evolSetId);
    if (!stage) return;
    rarityId = stage->rarityId;
    attributeId = stage->mainAttributeId;
    evolutionId = stage->evolutionId;
    unitCharCount = MyPlayerData().Get<SubPlayerData_Character>().Get_DataEvolutionSet(evolSetId)->count;
}

void CompGUIEvolStarProgress::Refresh() {
    for (const Ref<Label>& count : {currCountText, needCountText}) {
        if (count) count->text = "0";
    }
    for (const Ref<JGuiCircleSlider>& ring : {evolvedCircleSlider, currentCircleSlider}) {
        if (ring) ring->SetNormalizedValue(0);
    }
    DrawGrid(stepCircleGridLineRenderer, 0);
    DrawGrid(evolCircleGridLineRenderer, StepsOf(evolutionId));
    if (stateGroup) stateGroup->Apply(awakeningLevel > 0 ? "Awakening" : "Evolution");
}
