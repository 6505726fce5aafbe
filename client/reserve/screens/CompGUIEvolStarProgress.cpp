#include "client/reserve/screens/CompGUIEvolStarProgress.h"

#include "client/DOduradira/JPlayerDataManager.h"
#include "client/data/player/dragons/SubPlayerData_Character.h"
#include "client/data/tables/dragons/SubTable_Character.h"
#include "client/reserve/framework/CompGUICircleGridLineRenderer.h"
#include "client/ui/dragon/CompGUIEvolProgress.h"
#include "client/ui/framework/states/CompGUIStateGroup.h"
#include "client/ui/framework/widgets/LookHelpers.h"
#include "engine/widgets/Label.h"

COMPONENT(CompGUIEvolStarProgress);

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
    if (stepCircleGridLineRenderer) stepCircleGridLineRenderer->Draw(0);
    if (evolCircleGridLineRenderer) evolCircleGridLineRenderer->Draw(StepsOf(evolutionId));
    if (stateGroup) stateGroup->Apply(awakeningLevel > 0 ? "Awakening" : "Evolution");
}
