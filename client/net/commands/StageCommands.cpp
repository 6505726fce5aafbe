/*
 * Turns two kinds of stage answers into events: a star road reward is announced without data, and
 * a tutorial reward of common dragons with their character and number.
 */
#include "client/net/commands/StageCommands.h"

#include "client/data/player/dragons/SubPlayerData_Character.h"
#include "client/data/tables/dragons/SubTable_EvolutionSet.h"
#include "client/data/tables/goods/SubTable_Item.h"
#include "engine/objects/PerWorld.h"

// One event for each world. Listeners reach it through OnStarRoadRewardApplied, which is const, so
// raising it stays in here.
static PerWorld<Event<>> onStarRoadReward;

const Event<>& OnStarRoadRewardApplied() { return *onStarRoadReward; }

void RequestExecutor_GetStarRoadReward(PlayerData&, const ReqGetStarRoadReward&, const ResStarRoadReward&) {
    onStarRoadReward->Raise();
}

/// Common dragons walk onto the field. Every other reward has come with the common part.
void RequestExecutor_Tutorial(PlayerData& player, const ReqTutorialComplete&, const ResTutorial& answer) {
    if (!answer.reward) return;
    // An item without an evolution set row leaves this null, and the lookup below is skipped.
    const auto* row = player.table->Get<SubTable_Item>().GetTableItem<SubTableItem_EvolutionSet>(answer.reward->itemId);
    const auto& dragons = player.Get<SubPlayerData_Character>();
    const auto* line = row ? dragons.Get_DataEvolutionSet(row->evolutionSetId) : nullptr;
    if (!line || line->CharacterType() != CharacterType::Common) return;
    dragons.OnCommonDragonsGiven.Raise(line->MajorDataCharacter(), answer.reward->cnt);
}
