/*
 * Starts the campaign stage at index 0 from a copy of its table row, which the running routine
 * shares.
 */
#include "tests/battle/Battles.h"

#include "client/DOduradira/JTableManager.h"
#include "client/data/tables/battles/SubTable_StageTable.h"

COMPONENT(BattleWithoutStages);
COMPONENT(BattleOfOneStage);

void BattleOfOneStage::Start_Stage() {
    const auto* row = Tables().Get<SubTable_StageTable>().Get_Stage("Campaign", 0);
    StartRoutine(CR_Start_Stage(std::make_shared<SubTableItem_StageData>(*row)));
}
