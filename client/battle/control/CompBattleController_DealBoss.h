#pragma once

#include "client/battle/control/CompBattleController_DamageRace.h"
#include "client/data/player/goods/ItemInfo.h"

class CompGUIPopRequestFriend;

/// The giant of the season. Its window has left what is needed in SubPlayerData_DealBoss, and it leads back there.
class CompBattleController_DealBoss : public CompBattleController_DamageRace,
                                      public IBattleControllerEvent_OnStagePlayBeforeBeforeFadeIn,
                                      public IBattleControllerEvent_OnCompActorSpawned {
public:
    void Start_Stage() override;
    void GiveUp() override;

    void OnStagePlayBeforeBeforeFadeIn() override { StartRoutine(CR_ShowRoundInfo()); }
    void OnCompActorSpawned(CompActor& actor) override;
    void OnAwake() override;

private:
    void OnBossHit(const DamageResultInfo& hit) override;
    void RaisePhase(CompActor& giant);
    Routine CR_StageEnd() override;
    Routine CR_ShowResult(std::vector<ItemInfo> rewards);

    Ref<GameObject> resultPrefab;  // a damage ranking with the score and its rewards
    Ref<CompGUIPopRequestFriend> popRequestFriend;

    FIELDS(CompBattleController_DealBoss, resultPrefab, popRequestFriend);
};
