#pragma once

#include "client/battle/control/BattleListener.h"
#include "engine/values/OrderedMap.h"

/// How long the stages of a battle have taken, and where it has failed. Nothing shows it yet.
class CompBattleStatistics : public BattleListener<BattleEventOrder::kField>,
                             public IBattleControllerEvent_OnInitFirstStage,
                             public IBattleControllerEvent_OnStageFail {
public:
    struct StageClearClearInfo {
        int32_t stageIndex = 0;
        float clearDuration = 0;  // seconds
    };

    /// That of the latest battle.
    static Ref<CompBattleStatistics> Instance();

    /// Notes the present stage as won in the time that it has taken.
    void Save();

    OrderedMap<int32_t, StageClearClearInfo> stageClearInfo_Dic;  // by the stage's index
    float latestStageClearDuration = 0;                           // seconds
    int32_t firstFailStageIndex = -1;                             // the latest; -1: none

    void OnInitFirstStage() override;
    void OnStageFail(int32_t) override;
    void OnAwake() override;

private:
    FIELDS(CompBattleStatistics);
};
