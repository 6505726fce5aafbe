/*
 * Writes how far a fight came into the texts and lamps of its result. Each Refresh reads the
 * public fields that the owner has set before.
 */
#include "client/reserve/screens/ClearInfoResults.h"

#include "client/DOduradira/SharedWithServer/Define/StringId/interface_battles.h"
#include "client/DOduradira/Text.h"
#include "client/ui/framework/Parts.h"
#include "client/ui/framework/lists/CompElementGroup.h"

COMPONENT(CompGUIDealBossClearInfoResult);
COMPONENT(CompGUIJourneyClearInfoResult);
COMPONENT(CompGUIBattleClearInfoResult);
COMPONENT(CompGUIDailyBossBattleResult);

namespace {

constexpr int32_t kStepsOfALamp = 3;

}  // namespace

void CompGUIDealBossClearInfoResult::Refresh() {
    Write(bossLevelText, Text(StringId::Str_UI_BattleControllerLegnedaryBoss_StepTitle, bossLevel));
}

void CompGUIJourneyClearInfoResult::Refresh() {
    Write(subTitleText, Text(worldNameId));
    // Whole division lights a lamp only for three full steps: 7 or 8 cleared steps light the first
    // two, 9 light a third. Steps beyond the last lamp change nothing, and without a group the
    // loop does not run.
    for (int32_t i = 0; elementGroup && i < elementGroup->ElementCount(); ++i) {
        Apply(elementGroup->Get_Element(i, true)->GetComponent<CompGUIStateGroup>(),
              i < clearStep / kStepsOfALamp ? "Enable" : "Disable");
    }
}
