/*
 * Keeps the clear times of the stages of the latest battle and the last stage that failed, and
 * starts anew with a battle's first stage.
 */
#include "client/battle/control/CompBattleStatistics.h"

#include "engine/objects/PerWorld.h"

COMPONENT(CompBattleStatistics);

static PerWorld<Ref<CompBattleStatistics>> latestStatistics;

Ref<CompBattleStatistics> CompBattleStatistics::Instance() { return *latestStatistics; }
void CompBattleStatistics::OnAwake() { *latestStatistics = *this; }

void CompBattleStatistics::OnInitFirstStage() {
    stageClearInfo_Dic.clear();
    latestStageClearDuration = 0;
    firstFailStageIndex = -1;
}

void CompBattleStatistics::OnStageFail(int32_t) { firstFailStageIndex = Battle()->StageIdx(); }

void CompBattleStatistics::Save() {
    const int32_t stage = Battle()->StageIdx();
    // The battle's figure is in tenths: 125 becomes 12.5 seconds. A stage won again replaces its
    // earlier entry.
    latestStageClearDuration = float(Battle()->MultipliedStageClearDuration()) * 0.1f;
    stageClearInfo_Dic[stage] = {stage, latestStageClearDuration};
}
