/*
 * Sets up a ruin stage on the main mode's machinery. Init fixes the time limit, and Start_Stage
 * runs CR_Ruin, which resumes from the recorded progress.
 */
#include "client/battle/control/CompBattleController_AncientRuin.h"

#include "client/DOduradira/JTableManager.h"
#include "client/DOduradira/SharedWithServer/Define/ConfigId.h"
#include "client/battle/control/FirstTeam.h"
#include "client/battle/field/CompBattleGameCamera_SkyAndGround.h"
#include "client/data/player/account/SubPlayerData_GameInfo.h"
#include "client/data/tables/Table.h"

COMPONENT(CompBattleController_AncientRuin, BattleOrder::kMode);

void CompBattleController_AncientRuin::Init(std::string_view world) {
    // As designed: the ruins have no limit of their own.
    stageTimeLimit = float(Tables().Get_ConfigInt(ConfigId::DealBossMode_TimeLimit));
    // Comes last, since Init also begins the first stage and the limit must be in place by then.
    CompBattleController_Main::Init(world);
}

Routine CompBattleController_AncientRuin::CR_Ruin() {
    // Progress is kept per world, so each ruin continues where its own record stands.
    stageIndex = Progress().GetMaxClearStage(worldId);
    co_await CR_BringTeam(worldId);
    co_await CR_StartProcess();
    if (const auto camera = FieldCamera()) camera->MoveBegin();
    co_await CR_Start_Stage(FindStage());
}
