#pragma once

#include "client/battle/control/CompBattleController.h"
#include "engine/values/BigInt.h"

class CompGUIPopRequestFriend;

/// A race for damage against the giant of the season, which can't die: whenever it is worn down it rises again,
/// stronger. It ends with the time, or with the last dragon. Its window has left what is needed in
/// SubPlayerData_DealBoss, and it leads back there.
class CompBattleController_DealBoss : public CompBattleController,
                                      public IBattleControllerEvent_OnStagePlayBeforeBeforeFadeIn,
                                      public IBattleControllerEvent_OnCompActorAlive,
                                      public IBattleControllerEvent_OnCompActorDeath {
public:
    const BigInt& CurrentScore() const { return _currentScore; }

    void Start_Stage() override;
    Routine CR_StageSuccess() override { return CR_StageEnd(); }
    Routine CR_StageFail() override { return CR_StageEnd(); }
    void GiveUp() override;

    void OnStagePlayBeforeBeforeFadeIn() override;
    void OnCompActorAlive(ActorUid actor) override;
    void OnCompActorDeath(ActorUid actor) override;

    void OnAwake() override;
    void OnFrame() override;

    BigInt BestScore;  // before this fight

private:
    void OnCompActorDamage(const DamageResultInfo& info);
    void RaisePhase(CompActor& giant);
    Routine CR_ShowRoundInfo();
    void BeginFight();
    Routine CR_StageEnd();
    Routine CR_ShowResult(std::vector<ItemInfo> rewards);

    Ref<GameObject> resultPrefab;  // a damage ranking with the score and its rewards
    Ref<GameObject> roundInfoGo;
    Ref<::Label> roundNumText;
    float roundInfoShowDuration = 1;  // seconds
    Ref<CompGUIPopRequestFriend> popRequestFriend;

    int32_t currentSecurePhase = 0;  // how often it has risen
    BigInt _currentScore;
    RoutineHandle roundInfoCoroutine;
    bool started = false;

    FIELDS(CompBattleController_DealBoss, resultPrefab, roundInfoGo, roundNumText, roundInfoShowDuration,
           popRequestFriend);
};
